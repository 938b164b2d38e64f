/*
 * Offers a menu item that asks before it removes an account. A press gathers the notices about
 * this removal, then opens a destructive dialog, and the account service is called once the user
 * confirms there. Menu item, dialog and confirm button share one title.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList, Dialog } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { AcknowledgedFooter } from '@kit/components/AcknowledgedFooter/AcknowledgedFooter'
import { createRemovalNotices } from '@kit/components/RemovalNotices/createRemovalNotices'

type AccountRemoveButtonProps = {
  name: string
  indexedAccount?: DBIndexedAccount
  account?: DBAccount
  /**
   * Appears, shortened, behind the name in the dialog, but only if `account` is given too.
   */
  address?: string
  onClose: () => void
}

export function AccountRemoveButton({
  name,
  indexedAccount,
  account,
  address,
  onClose,
}: AccountRemoveButtonProps) {
  const intl = useIntl()
  const title = intl.formatMessage({ id: ETranslations.wallet_remove_account })
  // Its key is nowhere else.
  const isKeyLost = accountHelpers.isImportedAccount({ accountId: account?.id })

  // The notices are awaited before the dialog opens, so it shows them from the start. If they
  // can't be built, no dialog opens and nothing is removed.
  const ask = async () => {
    const notices = await createRemovalNotices({
      accountId: account?.id,
      indexedAccountId: indexedAccount?.id,
    })
    // An imported account gets a description of its own and its own label for the acknowledgement,
    // while others pass no label. An indexed account is named by its name alone.
    Dialog.show({
      icon: 'DeleteOutline',
      tone: 'destructive',
      title,
      description: intl.formatMessage(
        {
          id: isKeyLost
            ? ETranslations.wallet_remove_imported_account
            : ETranslations.wallet_remove_account_desc,
        },
        // Accounts that stand by themselves may share a name.
        { name: account && address ? `${name} (${accountHelpers.shortenAddress({ address })})` : name },
      ),
      renderContent: (
        <>
          {notices}
          <AcknowledgedFooter
            label={
              isKeyLost
                ? intl.formatMessage({ id: ETranslations.wallet_remove_imported_account_check })
                : undefined
            }
            tone="destructive"
            onConfirmText={title}
            onConfirm={() =>
              tryWithToast(() => backgroundApiProxy.serviceAccount.removeAccount({ indexedAccount, account }))
            }
          />
        </>
      ),
    })
  }
  return <ActionList.Item destructive icon="DeleteOutline" label={title} onClose={onClose} onPress={ask} />
}
