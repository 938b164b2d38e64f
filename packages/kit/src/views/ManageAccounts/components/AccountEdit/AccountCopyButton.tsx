import { useIntl } from 'react-intl'
import { ActionList, useClipboard } from '@components/index'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalWalletAddressRoutes } from '@shared/routes'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type AccountCopyButtonProps = {
  wallet: RefilledWallet
  indexedAccount?: DBIndexedAccount
  /** Missing when the list is for no single network: the user then picks one from all of the account. */
  address?: string
  onClose: () => void
}

export function AccountCopyButton({ wallet, indexedAccount, address, onClose }: AccountCopyButtonProps) {
  const walletId = wallet.id
  const intl = useIntl()
  const clipboard = useClipboard()
  const navigation = useAppNavigation()

  const copy = () => {
    if (address || !indexedAccount) {
      return clipboard.copyText(address ?? '', getCopiedAddressText({ accountId: walletId }))
    }
    navigation.pushModal(EModalRoutes.WalletAddress, {
      screen: EModalWalletAddressRoutes.WalletAddress,
      params: { indexedAccountId: indexedAccount.id, walletId, excludeTestNetwork: true },
    })
  }
  return (
    <ActionList.Item
      icon="Copy3Outline"
      label={intl.formatMessage({ id: ETranslations.global_copy_address })}
      onClose={onClose}
      onPress={() => whenBackedUp({ wallet }, copy)}
    />
  )
}
