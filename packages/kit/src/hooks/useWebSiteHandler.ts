import { useCallback } from 'react'
import { useMedia } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveTabId, useBrowserAction } from '@kit/states/jotai/contexts/discoveryBrowser'
import { isTypedText } from '@kit/utils/browser/searchItems'
import { openUrlExternal } from '@shared/links/openUrl'
import { validateUrl } from '@shared/links/validateUrl'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { EEnterMethod } from '@shared/logger/scopes/DiscoveryScope'
import type { DappItem } from '@shared/types/dappItem'
import type { WebSiteItem } from '@shared/types/webTab'

type SiteToEnter = {
  webSite?: WebSiteItem
  dApp?: DappItem
  useSystemBrowser?: boolean
  shouldPopNavigation?: boolean
  enterMethod?: EEnterMethod
  useCurrentWindow?: boolean
  tabId?: string
}

/** Opens a site in the browser, from wherever the user is. */
export function useWebSiteHandler() {
  const browser = useBrowserAction()
  const navigation = useAppNavigation()
  const { gtMd } = useMedia()
  const { activeTabId } = useActiveTabId()

  return useCallback(
    ({ webSite, dApp, useSystemBrowser, enterMethod, tabId, ...options }: SiteToEnter): void => {
      const [url, name] = dApp ? [dApp.url, dApp.name] : [webSite?.url, webSite?.title]
      if (!url || !name) return
      if (useSystemBrowser) openUrlExternal(url)
      else {
        browser.current.handleOpenWebSite({
          ...options,
          webSite,
          dApp,
          navigation,
          switchToMultiTabBrowser: gtMd,
          tabId: tabId || activeTabId || '',
        })
      }
      // What was typed may be a secret by mistake.
      const dappName = dApp && isTypedText(dApp) ? undefined : name
      defaultLogger.discovery.dapp.enterDapp({ dappDomain: validateUrl(url), dappName, enterMethod })
    },
    [browser, navigation, gtMd, activeTabId],
  )
}
