import { useEffect, useState } from 'react'

/** True once the delay is over, so that what loads quickly needs no placeholder. */
export function useVisible(delayMs: number): boolean {
  const [shownFor, setShownFor] = useState<number>()
  useEffect(() => {
    if (delayMs <= 0) return undefined
    const timer = setTimeout(() => setShownFor(delayMs), delayMs)
    return () => clearTimeout(timer)
  }, [delayMs])
  return delayMs <= 0 || shownFor === delayMs
}
