/*
 * Tells whether a slot is on all networks with an indexed account, and opens the modal that lists
 * that account's addresses. Both answers come from the `activeAccount` of the current render, so
 * the caller keeps no state for them.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalRoutes, EModalWalletAddressRoutes } from '@shared/routes'

/** On all networks at once there isn't one address to copy, so the user picks from the list of them. */
export function useAllNetworkCopyAddressHandler({ activeAccount }: { activeAccount: ActiveAccountInfo }) {
  const navigation = useAppNavigation()
  const { network, indexedAccount, account, wallet } = activeAccount
  return {
    isAllNetworkEnabled:
      networkHelpers.isAllNetwork({ networkId: network?.id }) && indexedAccount !== undefined,
    handleAllNetworkCopyAddress(excludeTestNetwork: boolean): void {
      // The modal gets both of these ids, so it isn't opened without them, while `accountId` may
      // be undefined.
      if (!indexedAccount || !wallet) return
      navigation.pushModal(EModalRoutes.WalletAddress, {
        screen: EModalWalletAddressRoutes.WalletAddress,
        params: {
          accountId: account?.id,
          indexedAccountId: indexedAccount.id,
          walletId: wallet.id,
          excludeTestNetwork,
        },
      })
    },
  }
}
