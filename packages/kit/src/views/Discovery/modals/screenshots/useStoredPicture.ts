import { useEffect, useState } from 'react'
import { platform } from '@platform/index'

/** The address of a picture that the app keeps in a file; nothing until it is read, or when it is gone. */
export function useStoredPicture(path: string | undefined): string | undefined {
  const [picture, setPicture] = useState<{ path: string; uri: string }>()
  useEffect(() => {
    if (!path) return undefined
    let uri: string | undefined
    let isOver = false
    platform.files.readBytes(path).then(
      (bytes) => {
        if (isOver) return
        uri = URL.createObjectURL(new Blob([bytes]))
        setPicture({ path, uri })
      },
      () => undefined,
    )
    return () => {
      isOver = true
      if (uri) URL.revokeObjectURL(uri)
    }
  }, [path])
  return picture?.path === path ? picture?.uri : undefined
}
