import { useEffectEvent, useLayoutEffect } from 'react'
import { useRouteIsFocused } from './useRouteIsFocused'

/** Drops a secret when its page is closed or covered, and when the app is locked. */
export function useForgetWhenLeft(forget: () => void): void {
  const isSeen = useRouteIsFocused()
  const leave = useEffectEvent(forget)
  useLayoutEffect(() => (isSeen ? () => leave() : undefined), [isSeen])
}
