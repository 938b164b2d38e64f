/*
 * Mounts the developer overlay according to the stored settings, and loads its module once at
 * least one of its two parts is wanted.
 */
import { memo } from 'react'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'

const DevOverlay = LazyLoad(() => import('./DevOverlay'))

/** In developer mode only: nobody else loads its code. */
export const DevOverlayWindowContainer = memo(function DevOverlayWindowContainer() {
  const [{ enabled, settings }] = useDevSettingsPersistAtom()
  // With nothing stored, developer mode alone shows the monitor but not the window.
  const { showDevOverlayWindow: hasWindow = false, showPerformanceMonitor: hasMonitor = true } =
    settings ?? {}
  return enabled && (hasWindow || hasMonitor) ? (
    <DevOverlay hasWindow={hasWindow} hasMonitor={hasMonitor} />
  ) : null
})
