/*
 * Holds the running state of swaps in one shared atom: pending swaps, limit orders, approvals and
 * provider lists. It is made without `persist`, so it lasts as long as the process and starts
 * again from the empty lists below.
 */
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/**
 * An update replaces the whole object. One that changes a single field must spread the old value,
 * or the other lists are lost.
 */
export const { target: inAppNotificationAtom, use: useInAppNotificationAtom } = globalAtom<{
  /** Those not yet final. */
  swapHistoryPendingList: SwapHistoryItem[]
  swapLimitOrders: SwapLimitOrder[]
  swapLimitOrdersLoading: boolean
  /** The last look at them had no answer. */
  swapLimitOrdersFailed?: boolean
  swapApprovingTransaction: SwapApprovingTransaction | undefined
  /**
   * Has a slot and a loading flag of its own, so that it and `swapApprovingTransaction` can be
   * under way at once without overwriting each other.
   */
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
