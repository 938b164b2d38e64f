import type { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapToken } from '@shared/types/swapToken'

/** A deposit to the perpetuals exchange that is under way. */
export type PerpDepositOrder = {
  /** The transaction that was sent. */
  fromTxId: string
  /** The one that credits the exchange's account, for deposits that are swapped first. */
  toTxId?: string
  status: ESwapTxHistoryStatus
  /** What arrives, in USDC. */
  amount: string
  /** What was paid. */
  token: SwapToken
  /** USDC on the exchange's own network: nothing is swapped. */
  isArbUSDCOrder: boolean
  /** Whose it is. */
  accountId?: string
  indexedAccountId?: string
}
