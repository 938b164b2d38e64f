import { useEffect, useState } from 'react'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'

const settledMs = 500

/** A site may have the user tap fast, and ask when the finger is on its way: false until the page stood there a moment. */
export function useIsSettled(): boolean {
  const isInFront = useRouteIsFocused()
  const [isSettled, setIsSettled] = useState(false)
  useEffect(() => {
    if (!isInFront) return undefined
    const timer = setTimeout(() => setIsSettled(true), settledMs)
    return () => {
      clearTimeout(timer)
      setIsSettled(false)
    }
  }, [isInFront])
  return isSettled
}
