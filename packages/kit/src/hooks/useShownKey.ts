import { useCallback, useLayoutEffect, useRef, useState } from 'react'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { useForgetWhenLeft } from './useForgetWhenLeft'
import { useWhenLeft } from './useWhenLeft'

/** A key that is there only while it is shown. It is asked for each time. */
export function useShownKey({ of, read }: { /** Names the key. */ of: string; read: () => Promise<string> }) {
  const [key, setKey] = useState<string>()
  const [isLoading, setIsLoading] = useState(false)
  const visit = useRef(0)

  const hide = useCallback(() => {
    visit.current += 1
    setKey(undefined)
  }, [])
  useForgetWhenLeft(hide)
  useWhenLeft(hide)
  // Before another name could stand over the key.
  useLayoutEffect(() => hide, [hide, of])

  const readKey = async () => {
    setIsLoading(true)
    try {
      return await read()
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
