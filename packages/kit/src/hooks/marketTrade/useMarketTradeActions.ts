import { useMemo } from 'react'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { EModalRoutes, ETabRoutes } from '@shared/routes'
import { EModalSwapRoutes } from '@shared/routes/modals/EModalSwapRoutes'
import { tryWithToast } from '../../utils/tryWithToast'
import { useAppNavigation } from '../useAppNavigation'
import { fetchSwapPair, type TradedCoin } from './fetchSwapPair'

/** What can be done with a coin of the market. Without one, the form for any pair opens. */
export function useMarketTradeActions(coin: TradedCoin | null) {
  const navigation = useAppNavigation()
  return useMemo(() => {
    const openForm = async () => {
      const params = coin ? await fetchSwapPair(coin) : { swapTabSwitchType: ESwapTabSwitchType.SWAP }
      navigation.pushModal(EModalRoutes.SwapModal, { screen: EModalSwapRoutes.SwapMainLand, params })
    }
    return {
      /** In the tab, unless there is a coin to fill in or the page should stay open beneath. */
      onSwap: (mode?: 'modal') => {
        if (coin || mode) void tryWithToast(openForm)
        else navigation.switchTab(ETabRoutes.Swap)
      },
    }
  }, [navigation, coin])
}
