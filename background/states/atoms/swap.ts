import type { ESwapLimitOrderStatus, ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import type { SwapToken } from '@shared/types/swapToken'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** One swap, bridge or order that the app sent. Amounts are in token units. */
export type SwapHistoryItem = {
  status: ESwapTxHistoryStatus
  currency?: string
  txInfo: {
    txId?: string
    orderId?: string
    /** The order id tells it from others, not the transaction. */
    useOrderId?: boolean
    /** Of a bridge: the transaction on the receiving network. */
    receiverTransactionId?: string
  }
  baseInfo: { fromToken: SwapToken; toToken: SwapToken; fromAmount: string; toAmount: string }
  date: { created: number; updated: number }
}

/** As the server reports it; executed amounts are in the smallest unit. */
export type SwapLimitOrder = {
  orderId: string
  status: ESwapLimitOrderStatus
  fromTokenInfo: SwapToken
  toTokenInfo: SwapToken
  executedSellAmount: string
  executedBuyAmount: string
}

/** What the user allows a provider. */
export type SwapProviderManagerItem = {
  providerInfo: { provider: string; providerName: string }
  enable: boolean
  disableNetworks: { networkId: string }[]
}

export const { target: inAppNotificationAtom, use: useInAppNotificationAtom } = globalAtom<{
  /** Those not yet final. */
  swapHistoryPendingList: SwapHistoryItem[]
  swapLimitOrders: SwapLimitOrder[]
  swapLimitOrdersLoading: boolean
  swapApprovingTransaction: SwapApprovingTransaction | undefined
  speedSwapApprovingTransaction: SwapApprovingTransaction | undefined
  swapRecentTokenPairs: { fromToken: SwapPresetToken; toToken: SwapPresetToken }[]
  /** The row of percentages above the keyboard is shown. */
  swapPercentageInputStageShowForNative: boolean
  swapProviderManager: SwapProviderManagerItem[]
  bridgeProviderManager: SwapProviderManagerItem[]
  swapApprovingLoading: boolean
  speedSwapApprovingLoading: boolean
}>({
  name: EAtomNames.inAppNotificationAtom,
  initialValue: {
    swapHistoryPendingList: [],
    swapLimitOrders: [],
    swapLimitOrdersLoading: false,
    swapApprovingTransaction: undefined,
    speedSwapApprovingTransaction: undefined,
    swapRecentTokenPairs: [],
    swapPercentageInputStageShowForNative: false,
    swapProviderManager: [],
    bridgeProviderManager: [],
    swapApprovingLoading: false,
    speedSwapApprovingLoading: false,
  },
})
