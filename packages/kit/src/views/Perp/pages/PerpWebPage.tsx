/*
 * Embeds the exchange's trading page beneath a bar with its address and tools. Navigation reports
 * from the web view pass through one function, which either updates the loading and back state or
 * sends the address to the in-app browser. The embedded page is mounted only while sites may be
 * shown and it hasn't led elsewhere, and a warning about the site covers it without unmounting it.
 */
import { useEffect, useState } from 'react'
import { Page, Stack } from '@components/index'
import { useWebViewBridge, WebView, type WebViewNavigation } from '@kit/components/WebView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useCanShowSites } from '@kit/hooks/useCanShowSites'
import { useCanChoosePerpPage } from '@kit/hooks/usePerpTabConfig'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { LoadingLine } from '@kit/views/Discovery/browser/LoadingLine'
import { OwnTabNotice } from '@kit/views/Discovery/browser/OwnTabNotice'
import { RefreshButton } from '@kit/views/Discovery/browser/RefreshButton'
import { SiteBar, SiteBarAddress } from '@kit/views/Discovery/browser/SiteBar'
import { SiteHost } from '@kit/views/Discovery/browser/SiteHost'
import { SiteInfo } from '@kit/views/Discovery/browser/SiteInfo'
import { SiteRiskWarning } from '@kit/views/Discovery/browser/SiteRiskWarning'
import { useSiteHold } from '@kit/views/Discovery/browser/useSiteHold'
import { SiteToolBar } from '@kit/views/Discovery/toolbar/HeaderRightToolBar'
import { platform } from '@platform/index'
import { HYPER_LIQUID_ORIGIN, HYPER_LIQUID_WEBVIEW_TRADE_URL } from '@shared/constants/perps'
import { openUrlInDiscovery } from '@shared/links/openUrl'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETabRoutes } from '@shared/routes'
import { PerpSettingsButton } from '../components/PerpSettingsButton'

const { host } = new URL(HYPER_LIQUID_ORIGIN)

/** Whose page it is, and which account it sees. */
function Bar({ isLoading, onRefresh }: { isLoading: boolean; onRefresh: () => void }) {
  const canChoosePage = useCanChoosePerpPage()
  return (
    <SiteBar>
      <SiteBarAddress>
        <SiteInfo url={HYPER_LIQUID_ORIGIN} host={host} />
        <SiteHost host={host} />
        <RefreshButton onRefresh={onRefresh} />
      </SiteBarAddress>
      <SiteToolBar origin={HYPER_LIQUID_ORIGIN} />
      {canChoosePage && <PerpSettingsButton size="medium" />}
      {isLoading && <LoadingLine />}
    </SiteBar>
  )
}

/** The exchange's own page. Whatever else it leads to opens in the browser, which says where the user is. */
export default function PerpWebPage() {
  const navigation = useAppNavigation()
  const canShow = useCanShowSites()
  // While this is set, the page is hidden, covered by the warning, and its requests to the handler
  // below are refused.
  const hold = useSiteHold(HYPER_LIQUID_ORIGIN)
  const isInFront = useRouteIsFocused()
  const { webviewRef, setWebViewRef } = useWebViewBridge()
  const [{ loading: isLoading = false, canGoBack = false }, setShown] = useState<WebViewNavigation>({})
  // True takes the web view down; once the tab has the focus again, it is mounted anew at the
  // trading address.
  const [hasLeft, setHasLeft] = useState(false)
  // Not before the user is back: a page that always leads elsewhere would open one tab after another.
  useListenTabFocusState(ETabRoutes.Perp, (isFocused) => {
    if (isFocused) setHasLeft(false)
  })

  useEffect(() => {
    // Takes the back key only while there is a step to go back to and this page is in front. The
    // returned subscription end is the effect's cleanup, so the key is released as soon as either
    // ceases to hold.
    if (!canGoBack || !isInFront) return undefined
    return platform.backKey.subscribe(({ isEscape }) => {
      // Escape moves nothing and is answered with false; any other back press goes one step back
      // in the page and is answered with true.
      if (!isEscape) webviewRef.current?.goBack()
      return !isEscape
    })
  }, [canGoBack, isInFront, webviewRef])

  const follow = ({ url, isInPlace, ...shown }: WebViewNavigation) => {
    // A new window goes to the browser even for the exchange's own address, while a move in place
    // does so only when scheme, host or port differ. A report without an address is just a change
    // of state.
    if (url && (!isInPlace || safeParseURL(url)?.origin !== HYPER_LIQUID_ORIGIN)) {
      // Only a move in place replaces the trading page; after a new window it is still there and
      // stays mounted.
      if (isInPlace) setHasLeft(true)
      // Nobody wants to be led away from another tab.
      if (isInFront) openUrlInDiscovery({ url })
      return
    }
    // Reports may be partial: one with loading alone must not wipe out what is known of canGoBack.
    setShown((before) => ({ ...before, ...shown }))
  }
  // Being async, it answers with a rejected promise during a hold, and otherwise with undefined.
  const refuseWhileHeld = async () => {
    if (hold) throw new Error('The user was warned of this site')
  }

  // canShow is compared with false because it may still be undecided; until then neither the page
  // nor the notice appears.
  return (
    <Page fullPage>
      <Stack flex={1} pt="env(safe-area-inset-top)" bg="$bgApp">
        <Bar isLoading={isLoading} onRefresh={() => webviewRef.current?.reload()} />
        <Stack flex={1}>
          {canShow && !hasLeft && (
            <Stack flex={1} contentVisibility={hold ? 'hidden' : undefined}>
              <WebView
                src={HYPER_LIQUID_WEBVIEW_TRADE_URL}
                allowpopups
                isSeen={isInFront}
                onWebViewRef={setWebViewRef}
                onNavigation={follow}
                customReceiveHandler={refuseWhileHeld}
              />
            </Stack>
          )}
          {canShow === false && <OwnTabNotice url={HYPER_LIQUID_WEBVIEW_TRADE_URL} />}
          {hold && (
            <Stack position="absolute" inset={0} bg="$bgApp">
              <SiteRiskWarning {...hold} onCloseTab={() => navigation.switchTab(ETabRoutes.Home)} />
            </Stack>
          )}
        </Stack>
      </Stack>
    </Page>
  )
}
