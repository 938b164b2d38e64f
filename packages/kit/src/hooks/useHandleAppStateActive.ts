import { useEffect, useEffectEvent } from 'react'
import { platform } from '@platform/index'
import type { AppStateName } from '@platform/ports/appState'
import { isFromBackgroundToForeground } from './isFromBackgroundToForeground'

type Handler = () => unknown

/**
 * Tells when the app comes back from the background. `onActiveFromBlur` hears of returns from the inactive state; a
 * return that passes through it on its way from the background counts as one of these.
 */
export function useHandleAppStateActive(
  onActive?: Handler,
  { onActiveFromBlur }: { onActiveFromBlur?: Handler } = {},
): void {
  const handle = useEffectEvent((previous: AppStateName, next: AppStateName) => {
    if (isFromBackgroundToForeground(previous, next)) onActive?.()
    if (previous === 'inactive' && next === 'active') onActiveFromBlur?.()
  })
  const isHandled = onActive !== undefined
  useEffect(() => {
    if (!isHandled) return undefined
    let previous = platform.appState.current()
    return platform.appState.subscribe((next) => {
      handle(previous, next)
      previous = next
    })
  }, [isHandled])
}
