import { platform } from '@platform/index'
import {
  buildModalRouteParams,
  EModalRoutes,
  EModalWebViewRoutes,
  ERootRoutes,
  ETabRoutes,
  pageSecrets,
} from '@shared/routes'
import type { ModalWebViewParamList } from '@shared/routes'
import { appSingletons } from '@shared/singletons/appSingletons'
import { setPendingDiscoveryUrl } from './pendingDiscoveryUrl'
import type { PendingDiscoveryUrl } from './pendingDiscoveryUrl'
import { safeParseURL } from './safeParseURL'

type WebViewParams = ModalWebViewParamList[EModalWebViewRoutes.WebView]

const getNavigation = () => appSingletons.$navigationRef?.current

/** Shows a web page, or one of the app's own web bundle, over the app. */
export function openUrlByWebviewPro(routeParams: WebViewParams): void {
  const { url } = routeParams
  // A script's link would run inside the wallet. Mail links and the like belong to other apps anyway.
  if (url && !/^https?:/.test(safeParseURL(url)?.protocol ?? '')) return openUrlExternal(url)
  const { screen, params } = buildModalRouteParams({
    screens: [ERootRoutes.Modal, EModalRoutes.WebViewModal, EModalWebViewRoutes.WebView],
    routeParams,
  })
  getNavigation()?.navigate(screen, params)
}

export function openUrlInApp(url: string, title?: string): void {
  openUrlByWebviewPro({ url: url.trim(), title })
}

/** For an address that carries a token: the page gets it without its ever standing among the route's parameters. */
export function openPrivateUrlInApp(url: string, title?: string): void {
  if (getNavigation()) openUrlByWebviewPro({ url: '', privateUrl: pageSecrets.keep(url.trim()), title })
}

/** In the system's browser, or in the app that the link belongs to. Nobody learns whether there was one. */
export function openUrlExternal(url: string): void {
  platform.links.open(url.trim()).catch(() => undefined)
}

export function gotoDiscoveryTab(): void {
  // By the tab's name alone it isn't found from within a modal. What lies over the tabs goes.
  getNavigation()?.navigate(ERootRoutes.Main, { screen: ETabRoutes.Discovery }, { pop: true })
}

export function openUrlInDiscovery({ url, title }: PendingDiscoveryUrl): void {
  setPendingDiscoveryUrl(url, title)
  gotoDiscoveryTab()
}

export const openSettings = (): Promise<void> => platform.links.openSettings()
export const linkingCanOpenURL = (url: string): Promise<boolean> => platform.links.canOpen(url)
export const linkingOpenURL = (url: string): Promise<void> => platform.links.open(url)
