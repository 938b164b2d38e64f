import type { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapToken } from '@shared/types/swapToken'

/** A deposit to the perpetuals exchange that is under way. */
export type PerpDepositOrder = {
  /** The transaction that was sent first. A speed-up may have taken its place. */
  fromTxId: string
  status: ESwapTxHistoryStatus
  /** What arrives, in USDC. */
  amount: string
  /** What was paid. */
  token: SwapToken
  /** Who paid, on the token's network. */
  payerId: string
  /** USDC on the exchange's own network: nothing is swapped. */
  isArbUSDCOrder: boolean
  /** Whose trading account it is for. */
  accountId?: string
  indexedAccountId?: string
}
