import type { DecimalText } from '@shared/types/decimalText'

/** Over which a market sums up, backwards from now. */
export type MarketRange = '1h' | '4h' | '8h' | '24h'

type MarketFigure = 'volume' | 'vBuy' | 'vSell'

/** What was traded in each range. Changes are in percent. */
export type MarketActivity = Partial<
  Record<`priceChange${MarketRange}Percent` | `${MarketFigure}${MarketRange}`, DecimalText> &
    Record<`${'trade' | 'buy' | 'sell'}${MarketRange}Count` | `uniqueWallet${MarketRange}`, number>
>

/** A row of the market and the head of a token's page. Values are decimal texts in the page's currency. */
export type MarketTokenDetail = MarketActivity & {
  networkId: string
  /** Empty for a network's coin. */
  address: string
  isNative: boolean
  name: string
  symbol: string
  decimals: number
  logoUrl: string
  /** Missing where nobody trades it. */
  price?: DecimalText
  /** What lies in its pools. */
  liquidity?: DecimalText
  /** Of all that there is of it. Missing where nobody knows how much that is. */
  fdv?: DecimalText
  marketCap?: DecimalText
  holders?: number
  /** In milliseconds. */
  firstTradeTime?: number
  lastUpdated: number
  communityRecognized?: boolean
  extraData?: { website?: string; twitter?: string }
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
  o: DecimalText
  h: DecimalText
  l: DecimalText
  c: DecimalText
  v: DecimalText
}

/** Times without trades have no candle. */
export type MarketKLineData = { points: MarketCandle[]; total: number }

export type MarketTradeLeg = { address: string; symbol: string; amount: DecimalText; price: DecimalText }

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
  volumeUSD: DecimalText
}

/** The newest first. `next`, given back as `cursor`, asks for those before them; it is empty at the end. */
export type MarketTokenTransactions = { list: MarketTokenTransaction[]; next: string }

export type MarketHolder = {
  accountAddress: string
  amount: DecimalText
  fiatValue: DecimalText
  isSimulated?: boolean
}

export type MarketPosition = { tokenAddress: string; amount: DecimalText; totalPrice: DecimalText }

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
  name: string
  symbol: string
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
