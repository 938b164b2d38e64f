import type {
  EProtocolOfExchange,
  ESwapDirectionType,
  ESwapSource,
  ESwapTabSwitchType,
} from '@shared/enums/swap'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapToken } from '@shared/types/swapToken'

export enum EModalSwapRoutes {
  SwapMainLand = 'SwapMainLand',
  SwapTokenSelect = 'SwapTokenSelect',
  SwapNetworkSelect = 'SwapNetworkSelect',
  SwapProviderSelect = 'SwapProviderSelect',
  SwapProviderManager = 'SwapProviderManager',
  SwapHistoryList = 'SwapHistoryList',
  SwapHistoryDetail = 'SwapHistoryDetail',
  SwapToAnotherAddress = 'SwapToAnotherAddress',
  TokenRiskReminder = 'TokenRiskReminder',
  SwapLazyMarketModal = 'SwapLazyMarketModal',
  LimitOrderDetail = 'LimitOrderDetail',
}

/** Which form opened the page: the one of the tab or the one of the modal. */
export type SwapStoreParams = { storeName: 'swap' | 'swapModal' }

export type ModalSwapParamList = {
  [EModalSwapRoutes.SwapMainLand]:
    | {
        importFromToken?: SwapToken
        importToToken?: SwapToken
        importNetworkId?: string
        swapTabSwitchType?: ESwapTabSwitchType
        swapSource?: ESwapSource
        /** The form goes on where this approval has left off. */
        approved?: SwapApprovingTransaction
      }
    | undefined
  [EModalSwapRoutes.SwapTokenSelect]: SwapStoreParams & { type: ESwapDirectionType }
  [EModalSwapRoutes.SwapNetworkSelect]: SwapStoreParams & {
    selectedNetworkId?: string
    /** Shown, but can't be chosen. */
    disabledNetworkIds?: string[]
    onSelect: (networkId: string) => void
  }
  [EModalSwapRoutes.SwapProviderSelect]: SwapStoreParams
  /** Of those who swap on one network, or of those who bridge between two. */
  [EModalSwapRoutes.SwapProviderManager]: SwapStoreParams & { isBridge: boolean }
  [EModalSwapRoutes.SwapHistoryList]: SwapStoreParams & { type?: EProtocolOfExchange }
  /** Orders are known by their order id, other swaps by their transaction. */
  [EModalSwapRoutes.SwapHistoryDetail]: SwapStoreParams & ({ txId: string } | { orderId: string })
  [EModalSwapRoutes.SwapToAnotherAddress]: SwapStoreParams & { address?: string }
  [EModalSwapRoutes.TokenRiskReminder]: SwapStoreParams
  /** Finds the token to swap by its market id. */
  [EModalSwapRoutes.SwapLazyMarketModal]: { coinGeckoId: string }
  [EModalSwapRoutes.LimitOrderDetail]: SwapStoreParams & { orderId: string }
}
