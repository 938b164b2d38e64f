import type {
  EProtocolOfExchange,
  ESwapApproveTransactionStatus,
  ESwapQuoteKind,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

/** The approval that a swap form waits for. */
export type SwapApprovingTransaction = {
  swapType: ESwapTabSwitchType
  protocol: EProtocolOfExchange
  provider: string
  providerName: string
  quoteId?: string
  unSupportReceiveAddressDifferent?: boolean
  fromToken: SwapToken
  toToken: SwapToken
  /** In token units. Zero takes an approval back. */
  amount: string
  toAmount: string
  /** The owner. */
  useAddress: string
  spenderAddress: string
  kind: ESwapQuoteKind
  /** Above "0" on a reset: the amount that is to be approved after it. */
  resetApproveValue: string
  resetApproveIsMax: boolean
  /** On the pages of the market: the offer that needs it. */
  quote?: SwapQuoteResult
  status: ESwapApproveTransactionStatus
  /** Names the step of the order that waits for it. */
  uuid?: string
  /** Once it is sent. */
  txId?: string
  /** Once it has succeeded. */
  blockNumber?: number
}
