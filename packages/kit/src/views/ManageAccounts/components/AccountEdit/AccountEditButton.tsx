/*
 * Puts the three-dot menu beside an account and decides which actions it holds. The entries are
 * built by an async function, because the keys that can be exported have to be looked up first.
 * The wallet, the account and the close callback are gathered once and passed to each entry, and
 * each entry does its own work.
 */
import { useIntl } from 'react-intl'
import type { SingletonAccount } from '@background/services/account/queries/getSingletonAccountsOfWallet'
import type { AccountsListItem } from '@background/services/account/selector/getAccountsListSectionData'
import { ActionList, Divider, IconButton } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { AccountCopyButton } from './AccountCopyButton'
import { AccountExportPrivateKeyButton } from './AccountExportPrivateKeyButton'
import { AccountMoveToTopButton } from './AccountMoveToTopButton'
import { AccountRemoveButton } from './AccountRemoveButton'
import { AccountRenameButton } from './AccountRenameButton'
import { getExportTypes } from './getExportTypes'

type AccountEditButtonProps = {
  wallet: RefilledWallet
  /** One of the two. */
  indexedAccount?: DBIndexedAccount
  account?: SingletonAccount
  name: string
  /** On the network that the list is for. */
  address?: string
  /** Of the list. */
  first: AccountsListItem
  /**
   * How many accounts the list has, which decides whether this one may be removed.
   */
  accountsCount: number
}

/** All that can be done with one account of the account selector. */
export function AccountEditButton({
  wallet,
  indexedAccount,
  account,
  name,
  address,
  first,
  accountsCount,
}: AccountEditButtonProps) {
  const intl = useIntl()
  // In such wallets even a sole account can be removed. In other wallets removal needs a second
  // account: with a count of 1 the divider and the entry are missing, with 2 they appear.
  const isOthersWallet = accountHelpers.isOthersWallet({ walletId: wallet.id })

  const renderItems = async ({ handleActionListClose: onClose }: { handleActionListClose: () => void }) => {
    // Gives one entry per export type, so an account with no key to export, such as a watched one,
    // gets none.
    const exportTypes = await getExportTypes({ account, indexedAccount })
    defaultLogger.accountSelector.perf.renderAccountEditOptions({ wallet, indexedAccount, account })
    // The entries share these props. `onClose` comes from the action list, so that an entry can
    // close the menu it sits in.
    const subject = { wallet, indexedAccount, account, onClose }
    return (
      <>
        {(address || indexedAccount) && <AccountCopyButton {...subject} address={address} />}
        <AccountRenameButton {...subject} name={name} />
        {exportTypes.map((exportType) => (
          <AccountExportPrivateKeyButton
            key={exportType}
            {...subject}
            exportType={exportType}
            accountName={name}
          />
        ))}
        <AccountMoveToTopButton {...subject} first={first} />
        {/* Without accounts a wallet is no use, and can be removed itself. */}
        {(isOthersWallet || accountsCount > 1) && (
          <>
            <Divider mx="$5" my="$2" />
            <AccountRemoveButton {...subject} name={name} address={address} />
          </>
        )}
      </>
    )
  }
  return (
    <ActionList
      title={name}
      renderItemsAsync={renderItems}
      renderTrigger={
        <IconButton
          icon="DotHorOutline"
          title={intl.formatMessage({ id: ETranslations.wallet_options }, { name })}
          variant="tertiary"
        />
      }
    />
  )
}
