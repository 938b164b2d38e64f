import type { DecimalText } from '@shared/types/decimalText'
import type { ShownDecimal, ShownNumber, ShownText } from '@shared/types/shownValues'

export type TokenRecord = {
  /** Empty for a network's native coin. */
  address: string
  networkId: string
  name: ShownText
  symbol: ShownText
  decimals: number
  logoURI: string
  isNative: boolean
  riskLevel: number
  type?: string
  totalSupply?: ShownText
  /** Tells tokens apart that share an address. */
  uniqueKey?: string
  sendAddress?: string
  /** Place among tokens without value. */
  order?: number
}

/** `balance` is a whole number of the smallest unit, `balanceParsed` counts in tokens. */
export type TokenDetail = {
  info: TokenRecord
  price: ShownDecimal
  price24h: ShownNumber
  balance?: DecimalText
  balanceParsed?: DecimalText
  fiatValue?: ShownDecimal
  frozenBalance?: DecimalText
  frozenBalanceParsed?: DecimalText
  totalBalance?: DecimalText
  totalBalanceParsed?: DecimalText
}

/** A token of an account's list. */
export type AccountToken = Omit<TokenRecord, 'uniqueKey'> & {
  /** Network id, address or extended public key, and unique key or token address, joined by "_". */
  $key: string
  accountId?: string
  networkName?: ShownText
  /** The balances of several derivation types are one row. */
  mergeAssets?: boolean
  /** Stands for one asset on several networks; `commonSymbol` names it. */
  isAggregateToken?: boolean
  commonSymbol?: string
}

export type AccountTokenValue = {
  price: ShownNumber
  price24h: ShownNumber
  balance: DecimalText
  balanceParsed: DecimalText
  fiatValue: ShownDecimal
  frozenBalance?: DecimalText
  frozenBalanceParsed?: DecimalText
  frozenBalanceFiatValue?: ShownDecimal
  totalBalance?: DecimalText
  totalBalanceParsed?: DecimalText
  totalBalanceFiatValue?: ShownDecimal
  /** It is a sum, and of some of it nobody knows the price. */
  hasUnpricedPart?: boolean
}

/** By `$key`. */
export type AccountTokenMap = Record<string, AccountTokenValue>

export type AccountTokenListPart = {
  data: AccountToken[]
  map: AccountTokenMap
  /** Changes whenever the list does. */
  keys: string
  fiatValue: ShownDecimal
}

export type AccountTokenList = {
  tokens: AccountTokenListPart
  smallBalanceTokens: AccountTokenListPart
  riskTokens: AccountTokenListPart
}
