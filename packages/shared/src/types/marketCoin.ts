import type { ShownText } from '@shared/types/shownValues'

/** A coin as the market's lists by id know it. Values are decimal texts in the page's currency. */
export type MarketCoin = {
  /** The server's own. */
  coingeckoId: string
  name: ShownText
  symbol: ShownText
  image: string
  /** The network whose own coin it is. */
  nativeOf?: string
  price?: ShownText
  priceChangePercentage24H: ShownText
  totalVolume: ShownText
  marketCap?: ShownText
  lastUpdated: number
  /** Prices of a week, the oldest first. */
  sparkline?: number[]
}

export type MarketCategory = { categoryId: string; name: string; coingeckoIds: string[] }

/** Where a coin is found. */
export type MarketDetailPlatform = {
  kelvraNetworkId: string
  /** Under which its pools are asked for. */
  coingeckoNetworkId: string
  /** Empty for the network's coin, as the next. */
  contract_address: string
  tokenAddress: string
  isNative: boolean
  hideContractAddress?: boolean
}

export type MarketTicker = {
  base: string
  target: string
  market: { identifier: string; name: string }
}

export type MarketTokenDetailV1 = {
  name: ShownText
  symbol: ShownText
  image: string
  stats: {
    currentPrice?: ShownText
    /** In milliseconds. */
    lastUpdated: number
    volume24h: ShownText
    marketCap?: ShownText
    performance: { priceChangePercentage24h: ShownText }
  }
  /** By network. */
  detailPlatforms: Record<string, MarketDetailPlatform>
  /** The contract's address, by network. */
  platforms: Record<string, string>
  /** Of exchanges elsewhere. */
  tickers: MarketTicker[]
}

export type MarketPool = {
  address: string
  /** Its tokens' symbols. */
  name: ShownText
  provider: string
  logoUrl: string
  liquidity: ShownText
  volume24h: ShownText
  trade24hCount: number
}

/** Time in milliseconds, and the price from then on. */
export type MarketChartPoint = [time: number, price: number]
