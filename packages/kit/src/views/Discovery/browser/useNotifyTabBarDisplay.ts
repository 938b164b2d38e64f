import { useEffect } from 'react'
import { useIsNativeTablet, useOrientation } from '@components/index'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Takes the tab bar away while the page is in front and wants its room. */
export function useNotifyTabBarDisplay(wantsToHide: boolean): void {
  const isFocused = useRouteIsFocused({ disableLockScreenCheck: true })
  const isLandscape = useOrientation()
  const isTablet = useIsNativeTablet()
  const isHidden = wantsToHide && isFocused
  useEffect(() => {
    // There the bar stands beside the pages.
    if (isTablet && isLandscape) return
    appEventBus.emit(EAppEventBusNames.HideTabBar, isHidden)
  }, [isHidden, isLandscape, isTablet])
}
