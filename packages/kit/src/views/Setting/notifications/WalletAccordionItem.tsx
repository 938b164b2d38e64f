/*
 * Draws one wallet as a foldable accordion item: a header with name, count and switch, and a row
 * with a switch for each account. It keeps no state, so a press only calls back to the parent, and
 * the switches move when new `settings` arrive. Both the count and the account switches rest on
 * `isAccountActivityEnabled`, which keeps them in agreement.
 */
import { Accordion, Switch, XStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { FoldTrigger } from '@kit/components/FoldTrigger/FoldTrigger'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { useWalletName } from '@kit/hooks/useWalletName'
import { isAccountActivityEnabled, isWalletActivityEnabled } from '@shared/notifications/accountActivity'
import type { AccountActivitySettings } from '@shared/types/notification'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { countEnabled, listAccounts } from './accountActivitySwitches'

type WalletAccordionItemProps = {
  wallet: RefilledWallet
  settings: AccountActivitySettings
  /**
   * Gets the value wanted, not the present one. The parent may refuse it, in which case `settings`
   * and the switch stay as they were.
   */
  onTurn: (enabled: boolean) => void
  onTurnAccount: (accountId: string, enabled: boolean) => void
}

/** A wallet's switch, and beneath it those of its accounts. */
export function WalletAccordionItem({ wallet, settings, onTurn, onTurnAccount }: WalletAccordionItemProps) {
  const name = useWalletName(wallet)
  // Takes `dbAccounts` if the wallet has that list, even an empty one, and otherwise the indexed
  // accounts. The total in the subtitle is the length of the same list, so a wallet with 5
  // accounts of which 2 are enabled shows `2 / 5`.
  const accounts = listAccounts(wallet)
  const isWalletOn = isWalletActivityEnabled({ settings, walletId: wallet.id })
  // The item's value is the wallet id, which the surrounding accordion compares with its open id.
  // Account switches are disabled while the wallet is off, so the wallet has to be turned on
  // first. An `address` field tells the two kinds of account record apart, since the avatar takes
  // each under a different prop.
  return (
    <Accordion.Item value={wallet.id}>
      <XStack alignItems="center" gap="$2" ml="$2" mr="$5">
        <FoldTrigger
          avatar={<WalletAvatar wallet={wallet} />}
          title={name}
          subtitle={`${countEnabled(settings, [wallet])} / ${accounts.length}`}
        />
        <Switch size="small" aria-label={name} value={isWalletOn} onChange={onTurn} />
      </XStack>
      <Accordion.Content pb="$2">
        {accounts.map((account) => (
          <ListItem
            key={account.id}
            ml="$6"
            mr="$5"
            pr={0}
            renderAvatar={
              <AccountAvatar
                aria-hidden
                size="medium"
                {...('address' in account ? { dbAccount: account } : { indexedAccount: account })}
              />
            }
            title={account.name}
            titleProps={{ size: '$bodyMdMedium' }}
          >
            <Switch
              size="small"
              aria-label={account.name}
              disabled={!isWalletOn}
              value={isAccountActivityEnabled({ settings, walletId: wallet.id, accountId: account.id })}
              onChange={(enabled) => onTurnAccount(account.id, enabled)}
            />
          </ListItem>
        ))}
      </Accordion.Content>
    </Accordion.Item>
  )
}
