/*
 * Draws the wallets as an accordion with switches for each wallet and its accounts, and warns when
 * the number of enabled accounts nears the limit. `useAccountActivity` holds the settings and
 * applies each change. Its turn functions answer false when the limit forbids a change, and that
 * answer is what opens the explaining dialog here. Which wallet is unfolded is state of this
 * component alone.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Accordion, Alert, Dialog, Divider } from '@components/index'
import { EmptyWallet } from '@kit/components/Empty'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountActivitySettings } from '@shared/types/notification'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { getDefaultExpandWalletId } from './accountActivitySwitches'
import { useAccountActivity } from './useAccountActivity'
import { WalletAccordionItem } from './WalletAccordionItem'

/**
 * Share of the limit from which the warning shows: with a limit of 20, it appears at 18 enabled
 * accounts, since 18 / 20 is 0.9.
 */
const nearlyFull = 0.9

type AccountActivityListProps = { wallets: RefilledWallet[]; accountActivity: AccountActivitySettings }

/** The wallets with their accounts, of which one wallet's are in sight. */
export function AccountActivityList({ wallets, accountActivity }: AccountActivityListProps) {
  const { formatMessage } = useIntl()
  const activity = useAccountActivity({ wallets, accountActivity })
  const { enabledCount: totalEnabledAccountsCount, maxAccountCount } = activity
  // The function runs on the first render only, so later changes of the switches don't move the
  // unfolded wallet by themselves.
  const [openId, setOpenId] = useState(
    () => getDefaultExpandWalletId({ settings: accountActivity, wallets }) ?? '',
  )
  // This return has to stay below the hooks, as React needs the same hooks to run on every render.
  if (wallets.length === 0) return <EmptyWallet />

  const explainLimit = () =>
    Dialog.show({
      title: formatMessage({ id: ETranslations.notifications_account_reached_limit_dialog_title }),
      description: formatMessage(
        { id: ETranslations.notifications_account_reached_limit_dialog_desc },
        { maxAccountCount },
      ),
      showCancelButton: false,
      onConfirmText: formatMessage({ id: ETranslations.global_got_it }),
    })
  const renderWallet = (wallet: RefilledWallet) => (
    <WalletAccordionItem
      key={wallet.id}
      wallet={wallet}
      settings={activity.settings}
      onTurn={(enabled) => {
        // A refused wallet stays folded as it was. One that was turned on unfolds, so that the
        // accounts chosen for it can be seen; turning a wallet off leaves the folding alone.
        if (!activity.turnWallet(wallet, enabled)) explainLimit()
        else if (enabled) setOpenId(wallet.id)
      }}
      onTurnAccount={(accountId, enabled) => {
        if (!activity.turnAccount(wallet.id, accountId, enabled)) explainLimit()
      }}
    />
  )
  return (
    <>
      {totalEnabledAccountsCount / maxAccountCount >= nearlyFull && (
        <Alert
          type="warning"
          mx="$5"
          mb="$2"
          title={formatMessage(
            { id: ETranslations.notifications_account_activity_manage_count_alert_title },
            { totalEnabledAccountsCount, maxAccountCount },
          )}
        />
      )}
      <Accordion type="single" collapsible value={openId} onValueChange={setOpenId}>
        {wallets.flatMap((wallet, index) => [
          index > 0 && <Divider key={`${wallet.id} line`} mx="$5" my="$2" />,
          renderWallet(wallet),
          ...(wallet.hiddenWallets ?? []).map(renderWallet),
        ])}
      </Accordion>
    </>
  )
}
