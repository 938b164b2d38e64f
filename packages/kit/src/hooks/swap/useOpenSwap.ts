import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { EModalRoutes } from '@shared/routes'
import { EModalSwapRoutes } from '@shared/routes/modals/EModalSwapRoutes'
import type { AccountToken } from '@shared/types/serverToken'
import { useAppNavigation } from '../useAppNavigation'

/** Opens the swap form over the page, to pay with the token. */
export function useOpenSwap(): (token?: AccountToken) => Promise<void> {
  const navigation = useAppNavigation()
  return async (token) => {
    const network =
      token && (await backgroundApiProxy.serviceNetwork.getNetworkSafe({ networkId: token.networkId }))
    const importFromToken = token && {
      networkId: token.networkId,
      contractAddress: token.isNative ? '' : token.address,
      symbol: token.symbol,
      name: token.name,
      decimals: token.decimals,
      isNative: token.isNative,
      logoURI: token.logoURI,
      networkLogoURI: network?.logoURI ?? '',
    }
    navigation.pushModal(EModalRoutes.SwapModal, {
      screen: EModalSwapRoutes.SwapMainLand,
      params: { importFromToken, swapTabSwitchType: ESwapTabSwitchType.SWAP },
    })
  }
}
