import { WEB_APP_URL } from '@shared/constants/buildSettings'
import { isAnsweredByPage } from '@shared/endpoints/endpoints'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** Where others find the app's pages. In a local start nobody else has them. */
export const webAppOrigin = isAnsweredByPage ? location.origin : WEB_APP_URL

const coinPath = '/market/tokens/'
const tokenPath = '/market/token/'

type TokenLink = {
  networkId: string
  /** Empty for the network's coin. */
  address: string
  isNative?: boolean
}

/** Of a coin that is known by the market's own id. */
export const buildMarketFullUrl = ({ coinGeckoId }: { coinGeckoId: string }): string =>
  webAppOrigin + coinPath + coinGeckoId

export function buildMarketFullUrlV2({ networkId, address, isNative }: TokenLink): string {
  const network = networkHelpers.getNetworkShortCode({ networkId }) ?? networkId
  return `${webAppOrigin}${tokenPath}${network}/${address}${isNative === true ? '?isNative=true' : ''}`
}

export type MarketLinkTarget =
  | { coinGeckoId: string }
  /** The network by its short code or id. */
  | { network: string; tokenAddress: string }

/** What a path of the app's own leads to. */
export function readMarketPath(pathname: string): MarketLinkTarget | undefined {
  if (pathname.startsWith(coinPath)) {
    return { coinGeckoId: pathname.slice(pathname.lastIndexOf(coinPath) + coinPath.length) }
  }
  if (!pathname.startsWith(tokenPath)) return undefined
  const [network, tokenAddress = ''] = pathname.slice(tokenPath.length).split('/')
  return network ? { network, tokenAddress } : undefined
}
