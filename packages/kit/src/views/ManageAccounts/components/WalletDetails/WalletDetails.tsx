/*
 * Lays out the focused wallet: a header with its name, edit button and warnings, and below it the
 * accounts. WalletDetails loads the list data by wallet id and chooses the body, which is the
 * account list, the offer to add a standard wallet, or a failure with a retry. The route's
 * editable flag governs both the edit button in the header and the add button under the list.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import type { AccountsListItem } from '@background/services/account/selector/getAccountsListSectionData'
import { Alert, ListView, SizableText, XStack, YStack } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { isWalletNotBackedUp } from '@kit/components/AccountSelector/isWalletNotBackedUp'
import { WalletBackupAlert } from '@kit/components/WalletBackup'
import { useWalletName } from '@kit/hooks/useWalletName'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAccountListData, type AccountListData } from '../../hooks/useAccountListData'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { WalletEditButton } from '../WalletEdit/WalletEditButton'
import { AccountRow } from './AccountRow'
import { AccountSelectorAddAccountButton } from './AccountSelectorAddAccountButton'
import { StandardWalletMissing } from './StandardWalletMissing'

type WalletDetailsProps = {
  wallet: RefilledWallet
  /** Of the wallet list. */
  firstWallet: RefilledWallet
}

/**
 * The backup alert and the reset warning don't depend on editable, so they also show where the
 * wallet can't be edited.
 */
function WalletHeader({ wallet, firstWallet }: WalletDetailsProps) {
  const { formatMessage } = useIntl()
  const { editable } = useAccountSelectorRoute().params
  const name = useWalletName(wallet)
  // The device may have its phrase again: only the passphrase tells.
  const isHidden = wallet.isMocked || accountHelpers.isHwHiddenWallet({ wallet })
  return (
    <YStack gap="$2" pb="$2">
      <XStack alignItems="center" minHeight={44} pl="$4" pr="$2">
        <SizableText role="heading" aria-level={2} flex={1} size="$headingMd" numberOfLines={1}>
          {name}
        </SizableText>
        {editable && <WalletEditButton wallet={wallet} firstWallet={firstWallet} />}
      </XStack>
      {isWalletNotBackedUp(wallet) && <WalletBackupAlert walletId={wallet.id} mx="$2" />}
      {wallet.deprecated && (
        <Alert
          type="warning"
          title={formatMessage({
            id: isHidden ? ETranslations.device_hidden_wallet_reset : ETranslations.device_wallet_reset,
          })}
          mx="$2"
        />
      )}
    </YStack>
  )
}

function AccountList({ wallet, data }: { wallet: RefilledWallet; data: AccountListData }) {
  const { editable } = useAccountSelectorRoute().params
  // Rows get the whole data object as their list, so the callback has to change with it. Without
  // data in the dependencies, rows would go on showing the values of an earlier load.
  const renderItem = useCallback(
    ({ item }: { item: AccountsListItem }) => <AccountRow item={item} wallet={wallet} list={data} />,
    [wallet, data],
  )
  // Sections are flattened into one run without headings: two sections of 2 and 3 accounts give 5
  // rows. Keys are the bare item ids, so an id has to be unique across all sections and not just
  // within its own.
  return (
    <ListView
      flex={1}
      data={data.sectionData.flatMap((section) => section.data)}
      keyExtractor={({ id }) => id}
      renderItem={renderItem}
      ListFooterComponent={
        editable ? <AccountSelectorAddAccountButton focusedWalletInfo={{ wallet }} /> : undefined
      }
      contentContainerStyle={{ pb: '$5' }}
    />
  )
}

/** The focused wallet and its accounts. */
export function WalletDetails({ wallet, firstWallet }: WalletDetailsProps) {
  // Runs for a mocked wallet too, as a hook can't be skipped, and the list is held back below
  // instead. Nothing here makes data and hasFailed exclude each other: if both are set, the list
  // and the retry stand together.
  const { data, hasFailed, reload } = useAccountListData({ walletId: wallet.id })
  return (
    <YStack flex={1} minWidth={0}>
      <WalletHeader wallet={wallet} firstWallet={firstWallet} />
      {wallet.isMocked && <StandardWalletMissing wallet={wallet} />}
      {!wallet.isMocked && data && <AccountList wallet={wallet} data={data} />}
      {hasFailed && <EmptyFailure flex={1} onRetry={reload} />}
    </YStack>
  )
}
