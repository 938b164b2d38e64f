/*
 * Lists the contents of a transfer: wallets with their number of accounts, then imported and
 * watched accounts with shortened addresses. The data holds each kind as a record, which
 * LeavingWallets turns into an array of its values. Nothing is loaded or filtered here, so the
 * list is as complete as the privateData passed in. SendingDevice passes the same object that it
 * later sends.
 */
import { useIntl } from 'react-intl'
import { Icon, ListView, Stack, YStack, type IconName } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TransferAccount, TransferData } from '@shared/types/transferData'
import { countAccounts } from '../transferPreview/countAccounts'

/**
 * The list doesn’t scroll on its own but moves with the page around it. Rows are keyed by account
 * id, so an id may occur only once within a group.
 */
function Accounts({ title, icon, accounts }: { title: string; icon: IconName; accounts: TransferAccount[] }) {
  // Without this, a group with no accounts would still show its title above nothing.
  if (accounts.length === 0) return null
  return (
    <Section title={title} titleProps={{ px: '$0' }}>
      <ListView
        scrollEnabled={false}
        data={accounts}
        keyExtractor={({ id }) => id}
        renderItem={({ item: { name, address } }) => (
          <ListItem
            mx="$0"
            px="$0"
            renderAvatar={
              <Stack p="$2.5" borderRadius="$2" bg="$bgStrong">
                <Icon name={icon} size="$5" color="$iconSubdued" />
              </Stack>
            }
            title={name}
            subtitle={accountHelpers.shortenAddress({ address })}
          />
        )}
      />
    </Section>
  )
}

/** What the other device will have, by the names that the user knows. */
export function LeavingWallets({ privateData }: Pick<TransferData, 'privateData'>) {
  const { formatMessage } = useIntl()
  // Accounts inside a wallet appear only as the number from countAccounts, while imported and
  // watched ones get a row each. Rows keep the order of the records’ values, as nothing sorts them
  // here.
  const { wallets, importedAccounts, watchingAccounts } = privateData
  return (
    <YStack>
      {Object.values(wallets).map((wallet) => (
        <ListItem
          key={wallet.id}
          mx="$0"
          px="$0"
          renderAvatar={<WalletAvatar wallet={wallet} />}
          title={wallet.name}
          subtitle={formatMessage(
            { id: ETranslations.global_number_accounts },
            { number: countAccounts(wallet) },
          )}
        />
      ))}
      <Accounts
        title={formatMessage({ id: ETranslations.wallet_imported_accounts })}
        icon="KeyOutline"
        accounts={Object.values(importedAccounts)}
      />
      <Accounts
        title={formatMessage({ id: ETranslations.wallet_watched_accounts })}
        icon="EyeOutline"
        accounts={Object.values(watchingAccounts)}
      />
    </YStack>
  )
}
