import type { ShownDecimal, ShownNumber, ShownText } from '@shared/types/shownValues'

/** Over which a market sums up, backwards from now. */
export type MarketRange = '1h' | '4h' | '8h' | '24h'

type MarketFigure = 'volume' | 'vBuy' | 'vSell'

/** What was traded in each range. Changes are in percent. */
export type MarketActivity = Partial<
  Record<`priceChange${MarketRange}Percent` | `${MarketFigure}${MarketRange}`, ShownDecimal> &
    Record<`${'trade' | 'buy' | 'sell'}${MarketRange}Count` | `uniqueWallet${MarketRange}`, ShownNumber>
>

/** A row of the market and the head of a token's page. Values are decimal texts in the page's currency. */
export type MarketTokenDetail = MarketActivity & {
  networkId: string
  /** Empty for a network's coin. */
  address: string
  isNative: boolean
  name: ShownText
  symbol: ShownText
  decimals: number
  logoUrl: string
  /** Missing where nobody trades it. */
  price?: ShownDecimal
  /** What lies in its pools. */
  liquidity?: ShownDecimal
  /** Of all that there is of it. Missing where nobody knows how much that is. */
  fdv?: ShownDecimal
  marketCap?: ShownDecimal
  holders?: ShownNumber
  /** In milliseconds. */
  firstTradeTime?: number
  lastUpdated: number
  communityRecognized?: boolean
  extraData?: { website?: ShownText; twitter?: ShownText }
}

export type MarketTokenListRequest = {
  networkId: string
  sortBy?: 'liquidity' | 'mc' | 'v24hUSD'
  sortType?: 'asc' | 'desc'
  /** The first is 1. */
  page?: number
  limit?: number
  /** In the page's currency. */
  minLiquidity?: number
  maxLiquidity?: number
}

/** `total` counts those of all pages. */
export type MarketTokenList = { list: MarketTokenDetail[]; total: number }

export type MarketKLineRequest = {
  tokenAddress: string
  networkId: string
  /** A count and its unit: s, m, H, D, W, M or Y. */
  interval: string
  /** In seconds. */
  timeFrom: number
  timeTo: number
}

/** From `t`, in seconds, for one interval. Prices are decimal texts in the page's currency, `v` counts tokens. */
export type MarketCandle = {
  t: number
  o: ShownDecimal
  h: ShownDecimal
  l: ShownDecimal
  c: ShownDecimal
  v: ShownDecimal
}

/** Times without trades have no candle. */
export type MarketKLineData = { points: MarketCandle[]; total: number }

export type MarketTradeLeg = { address: string; symbol: ShownText; amount: ShownDecimal; price: ShownDecimal }

export type MarketTokenTransaction = {
  id: string
  hash: string
  /** What the page's token was, which is `to` in a purchase and `from` in a sale. */
  type: 'buy' | 'sell'
  /** Who traded. */
  owner: string
  /** That one is nobody: a local server gave a new chain a past. */
  isSimulated?: boolean
  from: MarketTradeLeg
  to: MarketTradeLeg
  /** In milliseconds. */
  timestamp: number
  /** In dollars, whatever the page's currency. */
  volumeUSD: ShownDecimal
}

/** The newest first. `next`, given back as `cursor`, asks for those before them; it is empty at the end. */
export type MarketTokenTransactions = { list: MarketTokenTransaction[]; next: string }

export type MarketHolder = {
  accountAddress: string
  amount: ShownDecimal
  fiatValue: ShownDecimal
  isSimulated?: boolean
}

export type MarketPosition = { tokenAddress: string; amount: ShownDecimal; totalPrice: ShownDecimal }

export type MarketNetwork = {
  networkId: string
  /** Its place in the list. */
  index: number
  name: string
  logoUrl: string
}

export type MarketRecommendedToken = {
  chainId: string
  contractAddress: string
  isNative: boolean
  name: ShownText
  symbol: ShownText
  logoUrl: string
}

export type MarketBasicConfig = {
  networkList: MarketNetwork[]
  recommendTokens: MarketRecommendedToken[]
  minLiquidity: number
  /** Seconds. */
  refreshInterval: number
}

export type TokenSecurityItem = {
  value: string
  /** What was looked at. */
  content: string
  riskType: 'safe' | 'caution' | 'risk'
}

/** By the name of the check. */
export type TokenSecurityData = Record<string, TokenSecurityItem>
