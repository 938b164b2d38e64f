import { useEffect, useState } from 'react'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'

const settledMs = 500
/** Who taps on does so sooner. */
const tapMs = 800

/**
 * A site may have the user tap fast, and ask when the finger is on its way; and who quickly presses another button
 * meets what the first one opened. False until the page or dialog stood there a moment without a tap, and again once
 * `stage` changes, if one is given.
 */
export function useIsSettled(stage?: unknown): boolean {
  const isInFront = useRouteIsFocused()
  const [settled, setSettled] = useState<{ stage: unknown }>()
  useEffect(() => {
    if (!isInFront) return undefined
    const watch = new AbortController()
    const settle = () => {
      watch.abort()
      setSettled({ stage })
    }
    // It was a tap that led to the next stage.
    const restMs = stage === undefined ? settledMs : tapMs
    let timer = setTimeout(settle, restMs)
    const waitAnew = () => {
      clearTimeout(timer)
      timer = setTimeout(settle, restMs)
    }
    window.addEventListener('pointerdown', waitAnew, { capture: true, signal: watch.signal })
    return () => {
      watch.abort()
      clearTimeout(timer)
      setSettled(undefined)
    }
  }, [isInFront, stage])
  return settled !== undefined && settled.stage === stage
}
