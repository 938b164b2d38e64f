/*
 * Adds the entry that copies an account's address. A press goes through the backup check first,
 * and only then either copies the address or opens a page with the addresses of all networks. The
 * check gets the wallet, the account and its network together, so it can judge more than the
 * backup.
 */
import { useIntl } from 'react-intl'
import type { SingletonAccount } from '@background/services/account/queries/getSingletonAccountsOfWallet'
import { ActionList, useClipboard } from '@components/index'
import { whenBackedUp } from '@kit/components/AccountSelector/activeAccount/whenBackedUp'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useNetwork } from '@kit/hooks/useNetwork'
import { getCopiedAddressText } from '@kit/utils/getCopiedAddressText'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalWalletAddressRoutes } from '@shared/routes'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type AccountCopyButtonProps = {
  wallet: RefilledWallet
  indexedAccount?: DBIndexedAccount
  account?: SingletonAccount
  /** Missing when the list is for no single network: the user then picks one from all of the account. */
  address?: string
  onClose: () => void
}

export function AccountCopyButton({
  wallet,
  indexedAccount,
  account,
  address,
  onClose,
}: AccountCopyButtonProps) {
  const walletId = wallet.id
  const intl = useIntl()
  const clipboard = useClipboard()
  const navigation = useAppNavigation()
  // The network is that of the account's own address detail. For an indexed account without
  // `account` there is no id to look up.
  const network = useNetwork({ networkId: account?.addressDetail?.networkId })

  const copy = () => {
    // A known address is copied at once. An indexed account without one goes on to the address
    // page, which leaves out test networks. The menu that renders this button shows it only if one
    // of the two is there.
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
      onPress={() => whenBackedUp({ wallet, account, network }, copy)}
    />
  )
}
