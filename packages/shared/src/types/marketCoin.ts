/** A coin as the market's lists by id know it. Values are decimal texts in the page's currency. */
export type MarketCoin = {
  /** The server's own. */
  coingeckoId: string
  name: string
  symbol: string
  image: string
  /** The network whose own coin it is. */
  nativeOf?: string
  price?: string
  priceChangePercentage24H: string
  totalVolume: string
  marketCap?: string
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
  name: string
  symbol: string
  image: string
  stats: {
    currentPrice?: string
    /** In milliseconds. */
    lastUpdated: number
    volume24h: string
    marketCap?: string
    performance: { priceChangePercentage24h: string }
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
  name: string
  provider: string
  logoUrl: string
  liquidity: string
  volume24h: string
  trade24hCount: number
}

/** Time in milliseconds, and the price from then on. */
export type MarketChartPoint = [time: number, price: number]
