import { useEffect, useState } from 'react'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'

const settledMs = 500

/**
 * A site may have the user tap fast, and ask when the finger is on its way; and who quickly presses another button
 * meets what the first one opened. False until the page or dialog stood there a moment without a tap.
 */
export function useIsSettled(): boolean {
  const isInFront = useRouteIsFocused()
  const [isSettled, setIsSettled] = useState(false)
  useEffect(() => {
    if (!isInFront) return undefined
    const watch = new AbortController()
    const settle = () => {
      watch.abort()
      setIsSettled(true)
    }
    let timer = setTimeout(settle, settledMs)
    const waitAnew = () => {
      clearTimeout(timer)
      timer = setTimeout(settle, settledMs)
    }
    window.addEventListener('pointerdown', waitAnew, { capture: true, signal: watch.signal })
    return () => {
      watch.abort()
      clearTimeout(timer)
      setIsSettled(false)
    }
  }, [isInFront])
  return isSettled
}
