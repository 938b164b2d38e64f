import { useClipboard } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDeriveAddressActionType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalWalletAddressRoutes } from '@shared/routes'
import { whenBackedUp } from './whenBackedUp'

/** Copies the address on the slot's network. Where the account has several at once, the user picks one. */
export function useCopyActiveAddress({ activeAccount }: { activeAccount: ActiveAccountInfo }) {
  const clipboard = useClipboard()
  const navigation = useAppNavigation()
  const { account, indexedAccount, network, vaultSettings } = activeAccount
  return () =>
    whenBackedUp(activeAccount, () => {
      if (!vaultSettings?.mergeDeriveAssetsEnabled || !indexedAccount || !network) {
        // Whoever had the phone for a minute may have put an address of their own in the account's place.
        const isWatchOnly = accountHelpers.isWatchingAccount({ accountId: account?.id ?? '' })
        const told = isWatchOnly ? ETranslations.wallet_copied_watch_only : undefined
        return clipboard.copyText(account?.address ?? '', told)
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
