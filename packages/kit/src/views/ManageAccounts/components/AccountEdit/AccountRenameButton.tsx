/*
 * Offers a menu item that opens the rename dialog with the current name and the key of its name
 * history. The dialog gets `rename` as a callback, which picks the service call by the kind of
 * account.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { showRenameDialog } from '../showRenameDialog'

type AccountRenameButtonProps = {
  name: string
  wallet: RefilledWallet
  indexedAccount?: DBIndexedAccount
  account?: DBAccount
  onClose: () => void
}

export function AccountRenameButton({
  name: currentName,
  wallet,
  indexedAccount,
  account,
  onClose,
}: AccountRenameButtonProps) {
  const intl = useIntl()
  // The history entry and `rename` both prefer the indexed account, so the names listed belong to
  // the record that is renamed.
  const { Account, IndexedAccount } = EChangeHistoryEntityType

  // `name` is the new one here, since the prop goes by `currentName`. Both calls ask the service
  // to check for duplicates.
  const rename = (name: string) => {
    const { serviceAccount } = backgroundApiProxy
    const shouldCheckDuplicate = true
    if (!indexedAccount) {
      return serviceAccount.setAccountName({ accountId: account?.id, name, shouldCheckDuplicate })
    }
    // Besides its id, an indexed account is described by the `xfp` of its wallet and by its index,
    // which is why this button needs the wallet.
    return serviceAccount.setUniversalIndexedAccountName({
      walletXfp: wallet.xfp,
      indexedAccountId: indexedAccount.id,
      index: indexedAccount.index,
      name,
      shouldCheckDuplicate,
    })
  }
  return (
    <ActionList.Item
      icon="PencilOutline"
      label={intl.formatMessage({ id: ETranslations.wallet_rename })}
      onClose={onClose}
      onPress={() =>
        showRenameDialog({
          name: currentName,
          nameHistoryInfo: {
            entityId: (indexedAccount ?? account)?.id ?? '',
            entityType: indexedAccount ? IndexedAccount : Account,
            contentType: EChangeHistoryContentType.Name,
          },
          rename,
        })
      }
    />
  )
}
