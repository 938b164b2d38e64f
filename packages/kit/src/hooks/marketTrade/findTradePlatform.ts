import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { MarketDetailPlatform, MarketTokenDetailV1 } from '@shared/types/marketCoin'

type Coin = Partial<Pick<MarketTokenDetailV1, 'detailPlatforms' | 'platforms'>>

/** Where a coin is traded that stands on several networks: where it is at home, or else where its main contract is. */
export function findTradePlatform({
  detailPlatforms,
  platforms = {},
}: Coin): MarketDetailPlatform | undefined {
  const places = Object.values(detailPlatforms ?? {})
  const [mainContract] = Object.values(platforms)
  return (
    places.find(({ isNative }) => isNative) ??
    places.find(({ tokenAddress }) => tokenAddress === mainContract) ??
    places[0]
  )
}

/** Bitcoin has no contracts, so the market names no place for it. */
export const findTradeNetworkId = (
  platform: MarketDetailPlatform | undefined,
  symbol: string,
): string | undefined =>
  platform?.kelvraNetworkId || (symbol.toLowerCase() === 'btc' ? getNetworkIdsMap().btc : undefined)
