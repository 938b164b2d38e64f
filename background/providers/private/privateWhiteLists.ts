import { WEB_APP_URL_SHORT } from '@shared/constants/buildSettings'
import { EKelvraDomain } from '@shared/enums/kelvraDomain'
import { urlHelpers } from '@shared/links/urlHelpers'

/**
 * What any site may ask. Each method says nothing that doesn't concern the site itself, and none lets it trust itself:
 * that is up to the user, on the wallet's own warning.
 */
export const PROVIDER_API_PRIVATE_WHITE_LIST_METHOD: readonly string[] = [
  'wallet_connectToWalletConnect',
  'wallet_getConnectWalletInfo',
  'wallet_sendSiteMetadata',
  'wallet_detectRiskLevel',
  'wallet_closeCurrentBrowserTab',
  'tradingview_getKLineData',
  'tradingview_layoutUpdate',
  'tradingview_getMarks',
  'tradingview_chartReady',
  'tradingview_getHyperliquidPriceScale',
  'tradingview_analytics_interval',
  'tradingview_analytics_timeframe',
  'tradingview_analytics_priceMC',
  'tradingview_analytics_line',
  'tradingview_analytics_studyCreated',
  'tradingview_analytics_studyRemoved',
  'btc_requestAccount',
  'btc_signTransaction',
]

/** Every sandboxed page has the first one, too: they count only on the hidden page's own bridge. */
export const WEB_EMBED_API_WHITE_LIST_ORIGIN: readonly string[] = ['null', 'file://']

/** Our own websites. */
export const PROVIDER_API_PRIVATE_WHITE_LIST_ORIGIN: readonly string[] = [
  WEB_APP_URL_SHORT,
  `https://${EKelvraDomain.Main}`,
]

export const isProviderApiPrivateAllowedMethod = (method = ''): boolean =>
  PROVIDER_API_PRIVATE_WHITE_LIST_METHOD.includes(method)

export const isWebEmbedApiAllowedOrigin = (origin = ''): boolean =>
  WEB_EMBED_API_WHITE_LIST_ORIGIN.includes(origin)

export function isProviderApiPrivateAllowedOrigin(origin = ''): boolean {
  if (PROVIDER_API_PRIVATE_WHITE_LIST_ORIGIN.includes(origin)) return true
  const url = urlHelpers.safeParseURL(origin)
  // Whoever is between the user and a site can answer for one without encryption.
  return (
    url?.protocol === 'https:' && url.origin === origin && url.hostname.endsWith(`.${EKelvraDomain.Main}`)
  )
}
