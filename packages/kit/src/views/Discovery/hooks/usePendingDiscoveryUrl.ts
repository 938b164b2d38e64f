import { useEffect, useSyncExternalStore } from 'react'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import { getPendingDiscoveryUrl, pendingDiscoveryUrls } from '@shared/links/pendingDiscoveryUrl'
import { EEnterMethod } from '@shared/logger/scopes/DiscoveryScope'

/** Opens what another part of the app left for the browser, on the first of its pages that the user sees. */
export function usePendingDiscoveryUrl(): void {
  const isFocused = useRouteIsFocused()
  const isPending = useSyncExternalStore(pendingDiscoveryUrls.subscribe, pendingDiscoveryUrls.isThere)
  const openSite = useWebSiteHandler()
  useEffect(() => {
    const pending = isFocused && isPending ? getPendingDiscoveryUrl() : null
    if (!pending) return
    const { url, title } = pending
    openSite({
      webSite: { url, title: title || url },
      enterMethod: EEnterMethod.externalNavigation,
      shouldPopNavigation: false,
    })
  }, [isFocused, isPending, openSite])
}
