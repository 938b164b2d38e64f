import { useIsAppActive } from './useIsAppActive'
import { useRouteIsFocused } from './useRouteIsFocused'

/**
 * Whether somebody looks: the page is in front, and the app neither locked nor in the background. Only then does a page
 * follow what goes on all the time; once it is back, it asks for what it has missed.
 */
export function useIsSeen(): boolean {
  const isFocused = useRouteIsFocused()
  const isActive = useIsAppActive()
  return isFocused && isActive
}
