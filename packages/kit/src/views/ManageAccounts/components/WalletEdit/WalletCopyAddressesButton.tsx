import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalBulkCopyAddressesRoutes, EModalRoutes } from '@shared/routes'

/** Leads to many addresses of the wallet at once. */
export function WalletCopyAddressesButton({
  walletId,
  networkId,
  onClose,
}: {
  walletId: string
  networkId: string
  onClose: () => void
}) {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const open = async () => {
    if (await backgroundApiProxy.serviceAccount.checkIsWalletNotBackedUp({ walletId })) return
    navigation.pushModal(EModalRoutes.BulkCopyAddressesModal, {
      screen: EModalBulkCopyAddressesRoutes.BulkCopyAddressesModal,
      params: { walletId, networkId },
    })
  }
  return (
    <ActionList.Item
      icon="Copy3Outline"
      label={intl.formatMessage({ id: ETranslations.wallet_copy_addresses })}
      onClose={onClose}
      onPress={open}
    />
  )
}
