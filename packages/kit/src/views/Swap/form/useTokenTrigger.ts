/*
 * Turns one side of the swap into the props of the amount field's token button: what it shows of
 * the current token, and where a press leads. The side and the store's name travel as route
 * parameters, so the token list knows which side to fill and in which form.
 */
import type { AmountTokenTriggerProps } from '@kit/components/AmountInput/AmountTokenTrigger'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import type { ESwapDirectionType } from '@shared/enums/swap'
import { EModalRoutes } from '@shared/routes'
import { EModalSwapRoutes, type ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import type { SwapToken } from '@shared/types/swapToken'

/** Shows a side's token, and leads to the choice of another one. */
export function useTokenTrigger({
  type,
  token,
  isLoading,
  isModalPage,
}: {
  type: ESwapDirectionType
  token?: SwapToken
  /**
   * Shows as loading only while there is no token yet; a token that is already there stays visible
   * during a reload.
   */
  isLoading: boolean
  isModalPage: boolean
}): AmountTokenTriggerProps {
  const navigation = useAppNavigation<ModalSwapParamList>()
  const params = { type, storeName: isModalPage ? 'swapModal' : 'swap' } as const
  const screen = EModalSwapRoutes.SwapTokenSelect
  return {
    selectedTokenImageUri: token?.logoURI,
    selectedTokenSymbol: token?.symbol,
    selectedToken: token && {
      networkId: token.networkId,
      address: token.contractAddress,
      isNative: token.isNative,
    },
    selectedNetworkImageUri: token?.networkLogoURI,
    loading: isLoading && !token,
    // Inside the modal the list is pushed onto the open stack; from the page, the modal has to be
    // opened first.
    onPress: () =>
      isModalPage
        ? navigation.push(screen, params)
        : navigation.pushModal(EModalRoutes.SwapModal, { screen, params }),
  }
}
