import type { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapOrderDomain } from '@shared/types/swapSignedOrder'
import type { SwapToken } from '@shared/types/swapToken'

/** As the server reports it. Amounts are whole numbers of each token's smallest unit. */
export type SwapLimitOrder = {
  orderId: string
  /** The order's page at the provider. */
  orderSupportUrl?: string
  status: ESwapLimitOrderStatus
  networkId: string
  provider: string
  payAddress: string
  receiveAddress: string
  kind: ESwapQuoteKind
  fromTokenInfo: SwapToken
  toTokenInfo: SwapToken
  fromAmount: string
  toAmount: string
  executedSellAmount: string
  executedBuyAmount: string
  /** In token units: of the received token, or of the paid one when the amount to receive is fixed. */
  totalFee?: { fullFeeAmount?: string }
  partiallyFillable: boolean
  /** Milliseconds since 1970. */
  createdAt: number
  expiredAt: number
  /** The contract whose cancellations are signed. */
  domain: SwapOrderDomain
  /** It was signed here, and the server doesn't name it, or only as taken back. */
  isUnlisted?: boolean
}
