/*
 * Opens the swap modal with the token a product takes as the target and a suggestion of what to
 * pay with. It first asks the background whether the network supports swaps and what its logo is,
 * then picks the tab and the paying token, logs the trade and pushes the modal. If either request
 * fails, the call rejects before anything is logged or opened.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { swapDefaultSetTokens } from '@shared/constants/swapTokens'
import { ESwapSource, ESwapTabSwitchType } from '@shared/enums/swap'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EModalRoutes } from '@shared/routes'
import { EModalSwapRoutes } from '@shared/routes/modals/EModalSwapRoutes'
import type { TokenInfo } from '@shared/types/tokenInfo'

type Wanted = { networkId: string; tokenAddress: string; isSupportSwap: boolean }

/** What pays for a token: the network's own coin, or for that one its usual counterpart. Without swaps it comes by a bridge. */
function getImportFromToken({ networkId, tokenAddress, isSupportSwap }: Wanted) {
  // For a bridge no paying token is suggested, so `importFromToken` is undefined and the form
  // opens without one.
  if (!isSupportSwap) return { swapTabSwitchType: ESwapTabSwitchType.BRIDGE }
  // A network without defaults gives two undefined tokens; the swap tab then opens with the target
  // alone.
  const { fromToken, toToken } = swapDefaultSetTokens[networkId] ?? {}
  // A token can't pay for itself. With A and B as the default pair, buying B suggests A, and so
  // does buying any other token, while buying A suggests B. Both addresses are lowered first,
  // since the same one may be written in different letter case.
  const isSame = fromToken?.contractAddress.toLowerCase() === tokenAddress.toLowerCase()
  return { swapTabSwitchType: ESwapTabSwitchType.SWAP, importFromToken: isSame ? toToken : fromToken }
}

/** Leads to the swap form, to buy what a product takes. */
export function useHandleSwap() {
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  const { pushModal } = useAppNavigation()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  // Empty when no wallet is active; it is only used for the log.
  const walletType = wallet?.type ?? ''

  const handleSwap = useCallback(
    async ({ token, networkId }: { token: TokenInfo; networkId: string }) => {
      const { serviceNetwork, serviceSwap } = backgroundApiProxy
      const support = await serviceSwap.checkSupportSwap({ networkId })
      const { logoURI: networkLogoURI } = await serviceNetwork.getNetwork({ networkId })
      const { address, symbol, name, decimals, isNative, logoURI = '' } = token
      // A missing answer counts as no support and leads to the bridge.
      const isSupportSwap = support?.isSupportSwap ?? false
      const { importFromToken, swapTabSwitchType } = getImportFromToken({
        networkId,
        tokenAddress: address,
        isSupportSwap,
      })
      defaultLogger.wallet.walletActions.actionTrade({
        walletType,
        networkId,
        source: 'earn',
        tradeType: ESwapTabSwitchType.SWAP,
        isSoftwareWalletOnlyUser,
      })
      // These fields have the same names on both sides. The address is added separately below,
      // because the swap form takes it as `contractAddress`.
      const coin = { symbol, name, decimals, isNative, logoURI }
      pushModal(EModalRoutes.SwapModal, {
        screen: EModalSwapRoutes.SwapMainLand,
        params: {
          importToToken: { ...coin, contractAddress: address, networkId, networkLogoURI },
          importFromToken,
          swapTabSwitchType,
          swapSource: ESwapSource.EARN,
        },
      })
    },
    [pushModal, walletType, isSoftwareWalletOnlyUser],
  )
  return { handleSwap }
}
