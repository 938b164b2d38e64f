import { useEffect, useState } from 'react'

/** Loads for a moment once, so that a slot that is still being filled doesn't flicker. */
export function useMockAccountSelectorLoading(durationMs = 500): { isLoading: boolean } {
  const [isLoading, setIsLoading] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setIsLoading(false), durationMs)
    return () => clearTimeout(timer)
  }, [durationMs])
  return { isLoading }
}
