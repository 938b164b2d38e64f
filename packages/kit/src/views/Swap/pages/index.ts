/*
 * Ties the swap routes to their pages, one table for the tab and one for the modals. Each page
 * sits behind a dynamic import, so its module is loaded when the import function is first called.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabSwapRoutes, type TabSwapParamList } from '@shared/routes'
import { EModalSwapRoutes, type ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'

/**
 * The tab answers to the root path and shows no header from the navigator.
 */
export const swapPages = {
  [ETabSwapRoutes.TabSwap]: page(() => import('./Swap'), {
    translationId: ETranslations.swap_page_swap,
    rewrite: '/',
    headerShown: false,
  }),
} satisfies PageTable<TabSwapParamList>

/**
 * satisfies checks the table against the route params without widening its type. Each imported
 * module must have the page as its default export.
 */
export const swapModalPages = {
  [EModalSwapRoutes.SwapMainLand]: page(() => import('./SwapMainLand')),
  [EModalSwapRoutes.SwapTokenSelect]: page(() => import('./SwapTokenSelectModal')),
  [EModalSwapRoutes.SwapNetworkSelect]: page(() => import('./SwapNetworkSelect')),
  [EModalSwapRoutes.SwapToAnotherAddress]: page(() => import('./SwapToAnotherAddress')),
  [EModalSwapRoutes.SwapProviderSelect]: page(() => import('./SwapProviderSelect')),
  [EModalSwapRoutes.SwapProviderManager]: page(() => import('./SwapProviderManager')),
  [EModalSwapRoutes.SwapHistoryList]: page(() => import('./SwapHistoryList')),
  [EModalSwapRoutes.SwapHistoryDetail]: page(() => import('./SwapHistoryDetail')),
  [EModalSwapRoutes.SwapLazyMarketModal]: page(() => import('./SwapLazyMarketModal')),
  [EModalSwapRoutes.LimitOrderDetail]: page(() => import('./LimitOrderDetailModal')),
} satisfies PageTable<ModalSwapParamList>
