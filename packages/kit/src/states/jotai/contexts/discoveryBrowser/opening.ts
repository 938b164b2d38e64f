import type { Getter, Setter } from 'jotai'
import type { WebViewNavigation } from '@kit/components/WebView/types'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { handleDeepLinkUrl } from '@kit/utils/handleDeepLinkUrl'
import { isPage } from '@kit/utils/browser/isPage'
import { crossWebviewLoadUrl, getWebviewWrapperRef } from '@kit/utils/browser/webviewRefs'
import { processWebSiteUrl } from '@kit/utils/browser/webSiteUrl'
import { warnOfSecret } from '@kit/utils/browser/warnOfSecret'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { findWalletConnectUri } from '@shared/links/findWalletConnectUri'
import { openUrlExternal } from '@shared/links/openUrl'
import { safeParseURL } from '@shared/links/safeParseURL'
import { EDAppOpenActionEnum } from '@shared/links/EDAppOpenActionEnum'
import { urlHelpers } from '@shared/links/urlHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ETabRoutes } from '@shared/routes'
import type { DappItem } from '@shared/types/dappItem'
import type { ESiteMode, WebSiteItem } from '@shared/types/webTab'
import { withoutMissing } from '../../createAtomUpdaters'
import {
  activeTabIdAtom,
  disabledAddedNewTabAtom,
  displayHomePageAtom,
  phishingLruCacheAtom,
  webTabsMapAtom,
} from './atoms'
import { markBookmarkedTabs } from './bookmarks'
import { addBrowserHistory } from './history'
import { HOME_TAB_URL, addTab, homeResets, restoreTabs, setWebTabData, showTab, showTabLimit } from './tabs'

type SiteToOpen = {
  /** The tab that asks, or that shows the site. */
  id?: string
  url: string
  title?: string
  favicon?: string
  siteMode?: ESiteMode
  isNewWindow?: boolean
  /** The page moved on by itself: its web view needn't be led there. */
  isInPlace?: boolean
}

const isSameSite = (a: string, b: string) => safeParseURL(a)?.origin === safeParseURL(b)?.origin

/** What the tab shows now. A name or a mark never stays beside another site's address. */
function showAddress(
  get: Getter,
  set: Setter,
  { id, url, title, favicon, ...changes }: WebViewNavigation & { id: string },
): void {
  const tab = get(webTabsMapAtom())[id]
  if (!tab) return
  const before = tab.displayUrl || tab.url
  const isOther = url !== undefined && !isSameSite(before, url)
  if (isOther && before && tab.title && tab.type === 'normal') {
    void addBrowserHistory({ url: before, title: tab.title }).catch(() => undefined)
  }
  const unknown = isOther ? '' : undefined
  const shown = { displayUrl: url, title: title ?? unknown, favicon: favicon ?? unknown }
  setWebTabData(get, set, { id, ...shown, ...changes })
}

function placeSite(get: Getter, set: Setter, { id = '', isInPlace, ...site }: SiteToOpen): boolean {
  const { url, title, favicon, siteMode, isNewWindow } = site
  const tab = get(webTabsMapAtom())[id]
  if (!tab || (tab.type !== 'home' && isNewWindow)) {
    if (!addTab(get, set, { url, title, favicon, siteMode, type: 'normal' })) return false
  } else {
    // The web view tells when the next page takes the place of the one before.
    if (!isInPlace && getWebviewWrapperRef(id)) crossWebviewLoadUrl({ url, tabId: id })
    else showAddress(get, set, { id, url, title, favicon })
    setWebTabData(get, set, { id, url, type: 'normal' })
  }
  void markBookmarkedTabs(get, set).catch(() => undefined)
  return true
}

/** For what is no page: the tab keeps the one that it has. */
function openElsewhere(url: string): boolean {
  if (isPage(url)) return false
  if (urlHelpers.isValidDeepLink(url)) void handleDeepLinkUrl({ url })
  else openUrlExternal(url)
  return true
}

/** Opens what was typed or chosen. False when nothing was opened. */
export async function gotoSite(get: Getter, set: Setter, site: SiteToOpen): Promise<boolean> {
  if (findWalletConnectUri(site.url)) {
    void handleDeepLinkUrl({ url: site.url })
    return false
  }
  const url = urlHelpers.validateUrl(site.url)
  if (!url || (await warnOfSecret(site.url)) || openElsewhere(url)) return false
  await restoreTabs(get, set)
  return placeSite(get, set, { ...site, url })
}

type MatchedSite = { webSite?: WebSiteItem; dApp?: DappItem; isNewWindow: boolean; tabId?: string }

export function openMatchDApp(get: Getter, set: Setter, site: MatchedSite): Promise<boolean> {
  const { webSite, dApp, isNewWindow, tabId: id } = site
  const {
    url = '',
    title,
    favicon,
  } = dApp ? { url: dApp.url, title: dApp.name, favicon: dApp.logo } : { ...webSite, favicon: webSite?.logo }
  return gotoSite(get, set, { id, url, title, favicon, isNewWindow })
}

/** What lies over the browser goes first. */
const openDelayMs = 300

export function handleOpenWebSite(
  get: Getter,
  set: Setter,
  {
    webSite,
    dApp,
    navigation,
    tabId = '',
    useCurrentWindow = false,
    shouldPopNavigation = true,
    switchToMultiTabBrowser = false,
  }: {
    webSite?: WebSiteItem
    dApp?: DappItem
    navigation: Pick<AppNavigation, 'switchTab'>
    tabId?: string
    useCurrentWindow?: boolean
    shouldPopNavigation?: boolean
    switchToMultiTabBrowser?: boolean
  },
): void {
  const withReferral = webSite?.url ? { ...webSite, url: processWebSiteUrl(webSite.url) } : webSite
  const open = async () => {
    await restoreTabs(get, set)
    if (!useCurrentWindow && get(disabledAddedNewTabAtom())) return showTabLimit()
    const isNewWindow = !useCurrentWindow
    const isOpen = await openMatchDApp(get, set, { webSite: withReferral, dApp, isNewWindow, tabId })
    if (!isOpen) return
    if (useCurrentWindow && get(webTabsMapAtom())[tabId]) showTab(set, tabId)
  }
  setTimeout(() => void open(), shouldPopNavigation ? openDelayMs : 0)

  if (switchToMultiTabBrowser) navigation.switchTab(ETabRoutes.MultiTabBrowser)
  else if (shouldPopNavigation) navigation.switchTab(ETabRoutes.Discovery)
}

type NavigationReport = WebViewNavigation & { id: string }

/** Sites often lead on at once, from one of their pages to another. The first address stands until then. */
const settlingMs = 500
const homeResetMs = 1000

/** For each tab what it reported while it was settling. */
const lateReports = new Map<string, NavigationReport & { isMoving?: boolean }>()

const isShown = (get: Getter, id: string) => get(activeTabIdAtom()) === id && !get(displayHomePageAtom())

const normalize = (url: string) => safeParseURL(url)?.href ?? url

/** A page tells where it is, and what it looks like. */
export function onNavigation(
  get: Getter,
  set: Setter,
  { handlePhishingUrl, ...report }: NavigationReport & { handlePhishingUrl?: (url: string) => void },
): void {
  const { id, url, isNewWindow } = report
  if (!get(webTabsMapAtom())[id]) return
  if (url !== undefined) {
    const { action } = urlHelpers.parseDappRedirect(url, get(phishingLruCacheAtom()))
    if (action === EDAppOpenActionEnum.DENY) {
      defaultLogger.discovery.browser.logRejectUrl(url)
      handlePhishingUrl?.(url)
      // A page that is there already must not stay under the address of the one before.
      if (!report.isInPlace) return
    }
    if (openElsewhere(url)) return
  }
  if (!isNewWindow) applyReport(get, set, report)
  // The new tab is in front then: a site can't open a second one before the user comes back to it.
  else if (url && /^https?:/i.test(url) && isShown(get, id)) placeSite(get, set, { id, url, isNewWindow })
}

function applyReport(
  get: Getter,
  set: Setter,
  { isSettled = false, ...report }: NavigationReport & { isSettled?: boolean },
): void {
  const { id } = report
  const tab = get(webTabsMapAtom())[id]
  if (!tab) return
  const isOther = report.url !== undefined && !isSameSite(report.url, tab.displayUrl || tab.url)
  const late = isOther ? undefined : lateReports.get(id)
  const whole = { ...late, ...withoutMissing(report), id, isMoving: report.loading || late?.isMoving }
  const { url, title, favicon, canGoBack, canGoForward, loading, isInPlace, isMoving } = whole
  const isElsewhere = url !== undefined && normalize(url) !== normalize(tab.url)
  // Another site is named at once: whoever reads the bar trusts what lies below it.
  if (isElsewhere && !isOther && !isSettled && checkIsRecent(tab.timestamp, settlingMs)) {
    if (!late) setTimeout(() => applyReport(get, set, { id, isSettled: true }), settlingMs)
    lateReports.set(id, whole)
    return
  }
  lateReports.delete(id)
  // The site that the tab showed before may still be on its way.
  if (isElsewhere && url !== HOME_TAB_URL && checkIsRecent(homeResets.get(id), homeResetMs)) return
  // Pages also go on without loading. What is copied or kept of the tab is what it shows.
  if (isElsewhere && (isMoving || isInPlace)) placeSite(get, set, { id, url, title, favicon, isInPlace })
  showAddress(get, set, { id, url, title, favicon, canGoBack, canGoForward, loading })
}
