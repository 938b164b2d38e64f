import type { BigNumber } from 'bignumber.js'
import type { MarginTier } from '@shared/perps/positions'

/** What an order is worked out from: one market, and how the account stands there. */
export type OrderMarket = {
  /** In lower case. */
  accountAddress: string
  coin: string
  assetId: number
  szDecimals: number
  maxLeverage: number
  marginTiers?: readonly MarginTier[]
  /** The current ones. */
  midPrice: BigNumber
  markPrice: BigNumber
  leverage: { type: 'cross' | 'isolated'; value: number }
  /** In dollars, for buying and for selling. */
  available: readonly [string, string]
  cross: { value: BigNumber; maintenance: BigNumber }
  /** Below 0 on a short position. */
  position?: { size: BigNumber; entryPrice: BigNumber; margin: BigNumber }
  /** Shares of what is traded. Missing until they are known. */
  feeRates?: { taker: string; maker: string }
}
