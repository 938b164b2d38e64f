import { EModalRoutes } from '@shared/routes'
import { EModalSwapRoutes } from '@shared/routes/modals/EModalSwapRoutes'
import { useAppNavigation } from '../useAppNavigation'

/** What can be done with a coin of which only the market's id is known. */
export function useLazyMarketTradeActions(coinGeckoId: string) {
  const navigation = useAppNavigation()
  return {
    /** The form opens at once, and finds the coin itself. */
    onSwapLazyModal: () =>
      navigation.pushModal(EModalRoutes.SwapModal, {
        screen: EModalSwapRoutes.SwapLazyMarketModal,
        params: { coinGeckoId },
      }),
  }
}
