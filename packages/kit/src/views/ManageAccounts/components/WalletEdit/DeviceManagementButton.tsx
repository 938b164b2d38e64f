/*
 * Provides the menu item that opens the device detail modal. Only the wallet's id goes into the
 * route params, so that screen has to find the device from it. The item itself doesn't check the
 * kind of wallet: WalletEditButton renders it just for hardware and QR wallets.
 */
import { useIntl } from 'react-intl'
import { ActionList } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDeviceManagementRoutes, EModalRoutes } from '@shared/routes'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** Leads to the device that the wallet is on. */
export function DeviceManagementButton({ wallet, onClose }: { wallet: RefilledWallet; onClose: () => void }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  return (
    <ActionList.Item
      icon="StorageOutline"
      label={formatMessage({ id: ETranslations.global_device_management })}
      onClose={onClose}
      onPress={() =>
        navigation.pushModal(EModalRoutes.DeviceManagementModal, {
          screen: EModalDeviceManagementRoutes.DeviceDetailModal,
          params: { walletId: wallet.id },
        })
      }
    />
  )
}
