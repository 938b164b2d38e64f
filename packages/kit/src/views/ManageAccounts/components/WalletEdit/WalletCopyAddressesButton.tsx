/*
 * Provides the menu item that opens the bulk copy modal for a wallet, starting from the given
 * network. The press goes through whenBackedUp, which receives the wallet and the navigation as a
 * callback.
 */
import { useIntl } from 'react-intl'
import { ActionList } from '@components/index'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalBulkCopyAddressesRoutes, EModalRoutes } from '@shared/routes'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** Leads to many addresses of the wallet at once. */
export function WalletCopyAddressesButton({
  wallet,
  networkId,
  onClose,
}: {
  wallet: RefilledWallet
  networkId: string
  onClose: () => void
}) {
  const intl = useIntl()
  const navigation = useAppNavigation()
  // Kept as a function and not called here, so that whenBackedUp decides whether the modal opens.
  // Calling it directly from onPress would bypass that check.
  const open = () =>
    navigation.pushModal(EModalRoutes.BulkCopyAddressesModal, {
      screen: EModalBulkCopyAddressesRoutes.BulkCopyAddressesModal,
      params: { walletId: wallet.id, networkId },
    })
  return (
    <ActionList.Item
      icon="Copy3Outline"
      label={intl.formatMessage({ id: ETranslations.wallet_copy_addresses })}
      onClose={onClose}
      onPress={() => whenBackedUp({ wallet }, open)}
    />
  )
}
