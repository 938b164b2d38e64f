import type { ESwapTxHistoryStatus } from '@shared/enums/swap'

/** What became of a swap, as far as the server knows. */
export type SwapTxState = {
  state: ESwapTxHistoryStatus
  blockNumber?: number
  /** Of a bridge: the transaction that paid out. */
  crossChainReceiveTxHash?: string
  /** What really arrived, in token units. */
  dealReceiveAmount?: string
  /** In coins of the paying network. */
  gasFee?: string
  /** The provider's page about it. */
  swapOrderSupportUrl?: string
}
