/*
 * Joins the swap and fiat actions for one coin in a single object. The platform is worked out at
 * each render for the fiat actions, while the swap pair is fetched only when `onSwap` is called,
 * and the modal is pushed once the pair is there.
 */
import { useMemo } from 'react'
import { EModalRoutes, ETabRoutes } from '@shared/routes'
import { EModalSwapRoutes } from '@shared/routes/modals/EModalSwapRoutes'
import { tryWithToast } from '../../utils/tryWithToast'
import { useFiatActions } from '../fiatCrypto/useFiatActions'
import { useAppNavigation } from '../useAppNavigation'
import { fetchSwapPair, type TradedCoin } from './fetchSwapPair'
import { findTradeNetworkId, findTradePlatform } from './findTradePlatform'

/** What can be done with a coin of the market. Without one, the tab for any pair opens. Money is taken for some only. */
export function useMarketTradeActions(coin: TradedCoin | null) {
  const navigation = useAppNavigation()
  const platform = coin ? findTradePlatform(coin) : undefined
  const fiatActions = useFiatActions({
    networkId: coin ? findTradeNetworkId(platform, coin.symbol) : undefined,
    tokenAddress: platform?.tokenAddress ?? '',
  })
  // Keeps `onSwap` the same function until `navigation` or `coin` changes. The coin is compared by
  // identity, so an equal but new object gives a new function.
  const swapActions = useMemo(() => {
    const openForm = async (traded: TradedCoin) => {
      const params = await fetchSwapPair(traded)
      navigation.pushModal(EModalRoutes.SwapModal, { screen: EModalSwapRoutes.SwapMainLand, params })
    }
    return {
      onSwap: () => (coin ? void tryWithToast(() => openForm(coin)) : navigation.switchTab(ETabRoutes.Swap)),
    }
  }, [navigation, coin])
  return { ...swapActions, ...fiatActions }
}
