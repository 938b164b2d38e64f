import type {
  ESwapNetworkFeeLevel,
  ESwapStepStatus,
  ESwapStepType,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import type { ErrorDetails } from '@shared/errors/readErrorDetails'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

/** One step of an order under review. */
export type SwapStep = {
  type: ESwapStepType
  status: ESwapStepStatus
  title?: string
  /** What is being done, or what its button says. */
  stepTitle?: string
  /** Changes while the step runs. */
  stepSubTitle?: string
  /** Why it failed. */
  errorMessage?: string
  /** For support. */
  errorDetails?: ErrorDetails
  /** The provider no longer builds the offer: only another one helps. */
  isOfferOver?: boolean
  /** It failed, and may still be carried out. */
  isUnsure?: boolean
  /** Takes an old approval back, before the new one. */
  isResetApprove?: boolean
  /** Once it is sent or placed. */
  txHash?: string
  orderId?: string
  /** Names the payment: tried again, it is the same one. */
  uuid?: string
}

export type PreSwapData = {
  swapType?: ESwapTabSwitchType
  fromToken?: SwapToken
  toToken?: SwapToken
  fromTokenAmount?: string
  toTokenAmount?: string
  minToAmount?: string
  providerInfo?: SwapQuoteResult['info']
  fee?: SwapQuoteResult['fee']
  /** Percent. */
  slippage?: number
  unSupportSlippage?: boolean
  /** The swap can't be built before its approval is on chain. */
  shouldFallback?: boolean
  supportPreBuild?: boolean
  needFetchGas?: boolean
  /** A device or another app signs each step by itself. */
  isHWAndExBatchTransfer?: boolean
  supportNetworkFeeLevel?: boolean
  networkFeeLevel?: ESwapNetworkFeeLevel
  /** Of all steps, as it is shown. */
  networkFee?: string
  /** Nobody confirms before it is there, or late. */
  isNetworkFeeAwaited?: boolean
  /** Approvals and swap are being made ready. */
  stepBeforeActionsLoading?: boolean
  /** Whose order it is. One that has changed since closes the review. */
  accountId?: string
  address?: string
  receivingAddress?: string
}

/** The order under review. The last step sends the swap or places the order. */
export type PreSwapState = { steps: SwapStep[]; preSwapData: PreSwapData; quoteResult?: SwapQuoteResult }
