import { useCallback, useEffect, useRef } from 'react'
import { useRouteIsFocused } from './useRouteIsFocused'

/** For work that goes on after its page was left, or another one opened over it. */
export function useIsInFront(): () => boolean {
  const isFocused = useRouteIsFocused({ disableLockScreenCheck: true })
  const isInFront = useRef(isFocused)
  useEffect(() => {
    isInFront.current = isFocused
    return () => void (isInFront.current = false)
  }, [isFocused])
  return useCallback(() => isInFront.current, [])
}
