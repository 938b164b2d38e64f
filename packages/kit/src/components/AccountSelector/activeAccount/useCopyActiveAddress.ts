/*
 * Returns a press handler that copies the slot's address or opens a page of addresses to choose
 * from. Either way `whenBackedUp` runs first, at the press and not at render, so a refusal there
 * means that nothing is copied and no page opens.
 */
import { useClipboard } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import { EDeriveAddressActionType } from '@shared/enums/addressActions'
import { EModalRoutes, EModalWalletAddressRoutes } from '@shared/routes'
import { whenBackedUp } from './whenBackedUp'

/** Copies the address on the slot's network. Where the account has several at once, the user picks one. */
export function useCopyActiveAddress({ activeAccount }: { activeAccount: ActiveAccountInfo }) {
  const clipboard = useClipboard()
  const navigation = useAppNavigation()
  const { account, indexedAccount, network, vaultSettings } = activeAccount
  return () =>
    whenBackedUp(activeAccount, () => {
      // The page takes merged address types, an indexed account and a network, all at once; if one
      // is missing, the account's own address is copied.
      if (!vaultSettings?.mergeDeriveAssetsEnabled || !indexedAccount || !network) {
        return clipboard.copyText(account?.address ?? '', getCopiedAddressText({ accountId: account?.id }))
      }
      navigation.pushModal(EModalRoutes.WalletAddress, {
        screen: EModalWalletAddressRoutes.DeriveTypesAddress,
        params: {
          networkId: network.id,
          indexedAccountId: indexedAccount.id,
          actionType: EDeriveAddressActionType.Copy,
        },
      })
    })
}
