import { useCallback, useLayoutEffect, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useForgetWhenLeft } from '@kit/hooks/useForgetWhenLeft'
import { tryWithToast } from '@kit/utils/tryWithToast'

type KeyQuery = Parameters<typeof backgroundApiProxy.serviceAccount.exportAccountKeysByType>[0]

/** A key that is there only while it is shown. It is asked for, and the password with it, each time. */
export function useExportedKey(query: KeyQuery) {
  const [key, setKey] = useState<string>()
  const [isLoading, setIsLoading] = useState(false)
  const visit = useRef(0)
  const queryText = JSON.stringify(query)

  const hide = useCallback(() => {
    visit.current += 1
    setKey(undefined)
  }, [])
  useForgetWhenLeft(hide)
  // Before another network's name could stand over the key.
  useLayoutEffect(() => hide, [hide, queryText])

  const readKey = async () => {
    setIsLoading(true)
    try {
      return await backgroundApiProxy.serviceAccount.exportAccountKeysByType(query)
    } finally {
      setIsLoading(false)
    }
  }
  /** Not for somebody who has left meanwhile. */
  const withKey = (use: (text: string) => unknown) =>
    tryWithToast(async () => {
      const { current } = visit
      const text = key ?? (await readKey())
      if (current === visit.current) await use(text)
    })
  return { key, isLoading, withKey, show: () => withKey(setKey), hide }
}
