import { useMemo } from 'react'
import { EModalRoutes, ETabRoutes } from '@shared/routes'
import { EModalSwapRoutes } from '@shared/routes/modals/EModalSwapRoutes'
import { tryWithToast } from '../../utils/tryWithToast'
import { useAppNavigation } from '../useAppNavigation'
import { fetchSwapPair, type TradedCoin } from './fetchSwapPair'

/** What can be done with a coin of the market. Without one, the tab for any pair opens. */
export function useMarketTradeActions(coin: TradedCoin | null) {
  const navigation = useAppNavigation()
  return useMemo(() => {
    const openForm = async (traded: TradedCoin) => {
      const params = await fetchSwapPair(traded)
      navigation.pushModal(EModalRoutes.SwapModal, { screen: EModalSwapRoutes.SwapMainLand, params })
    }
    return {
      onSwap: () => (coin ? void tryWithToast(() => openForm(coin)) : navigation.switchTab(ETabRoutes.Swap)),
    }
  }, [navigation, coin])
}
