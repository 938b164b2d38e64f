import type { DecimalText } from '@shared/types/decimalText'
import type { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import type { SwapToken } from '@shared/types/swapToken'

/** One provider's offer. Without any offer there is a placeholder with an empty provider and the two tokens. */
export type SwapQuoteResult = {
  info: { provider: string; providerName: string; providerLogo?: string }
  fromTokenInfo: SwapToken
  toTokenInfo: SwapToken
  /** Amounts are in token units. */
  fromAmount?: DecimalText
  toAmount?: DecimalText
  minToAmount?: DecimalText
  protocol?: EProtocolOfExchange
  kind?: ESwapQuoteKind
  quoteId?: string
  /** Streamed quotes: the request that they answer. */
  eventId?: string
  /** Goes back to the server unchanged when the swap is built. */
  quoteResultCtx?: unknown
  /** Present when the token must be approved first. */
  allowanceResult?: { allowanceTarget: string; amount: string; shouldResetApprove?: boolean }
  fee?: {
    percentageFee?: number
    /** Charged beside the pay amount. */
    otherFeeInfos?: { token: SwapToken; amount: DecimalText }[]
  }
  routesData?: unknown
  /** Percent. */
  autoSuggestedSlippage?: number
  unSupportSlippage?: boolean
  errorMessage?: string
  /** A coin and its wrapped token. */
  isWrapped?: boolean
  /** Present when a signed message, not a transaction, completes the swap. */
  swapShouldSignedData?: SwapOrderToSign
  /** The contract that carries it out. A swap that calls another one isn't what was quoted. */
  callTarget?: string
  quoteShowTip?: { title?: string; detail?: string; icon?: string; link?: string }
  networkCostExceedInfo?: { cost: string; exceedPercent: string }
  networkCostBuyAmount?: string
  kelvraFeeExtraInfo?: { kelvraFeeAmount?: string; kelvraFeeSymbol?: string }
}
