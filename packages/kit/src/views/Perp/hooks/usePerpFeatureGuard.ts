import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { ETabRoutes } from '@shared/routes'

/** Whether perpetuals may be shown. Where they aren't offered any more, their page gives way to the home tab. */
export function usePerpFeatureGuard(): boolean {
  const { perpDisabled } = usePerpTabConfig()
  const navigation = useAppNavigation()
  const isFocused = useRouteIsFocused()
  useEffect(() => {
    // What was known before counts until the server answers.
    if (isFocused) backgroundApiProxy.serviceHyperliquid.updatePerpsConfigByServer().catch(() => undefined)
  }, [isFocused])
  useEffect(() => {
    // From another tab, nobody wants to be led away.
    if (perpDisabled && isFocused) navigation.switchTab(ETabRoutes.Home)
  }, [perpDisabled, isFocused, navigation])
  return !perpDisabled
}
