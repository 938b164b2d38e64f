/*
 * Shows which accounts a site is connected with and lets the user change them. The accounts are
 * looked up by origin and again after each connection update. One account gets its network and
 * account selectors directly; several get a stack of avatars that opens a popover. A follower is
 * mounted for each slot in either case, inside the provider that the selectors share.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Popover, XStack } from '@components/index'
import {
  AccountSelectorTriggerBrowserSingle,
  NetworkSelectorTriggerBrowserSingle,
} from '@kit/components/AccountSelector'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ConnectedAccountFollower } from '@kit/components/SiteAccounts'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { AccountSelectorPopoverContent } from './AccountSelectorPopoverContent'
import { AvatarStackTrigger } from './AvatarStackTrigger'
import { SiteAccountsProvider } from './SiteAccountsProvider'

const SingleAccountAndNetworkSelectorTrigger = ({ num }: { num: number }) => (
  <XStack alignItems="center" gap="$4">
    <NetworkSelectorTriggerBrowserSingle num={num} recordNetworkHistoryEnabled />
    <AccountSelectorTriggerBrowserSingle num={num} />
  </XStack>
)

/** What is chosen here is what the site gets. Nothing for a site that isn't connected. */
export function ConnectedAccounts({ origin }: { origin: string }) {
  const { formatMessage } = useIntl()
  const { result: accountsInfo, run } = usePromiseResult(
    () => backgroundApiProxy.serviceDApp.findInjectedAccountByOrigin(origin),
    [origin],
  )
  // Connections can also change elsewhere, such as from a tab's menu, while the origin stays the
  // same and wouldn't cause a new lookup.
  useAppEvent(EAppEventBusNames.DAppConnectUpdate, () => void run())
  // Covers the time before the first answer as well as an empty list.
  if (!accountsInfo?.[0]) return null

  // The num of a slot names it for selectors and followers; it is not its place in the list.
  const slots = accountsInfo.map(({ num }) => num)
  // Handed to the provider here and to the popover's content, which sets up a provider of its own
  // from the same values.
  const site = { origin, accountsInfo }
  return (
    <SiteAccountsProvider {...site}>
      {/* Not in the popover, which is closed by the time that another account is chosen. */}
      {slots.map((num) => (
        <ConnectedAccountFollower key={num} origin={origin} num={num} storageType="injectedProvider" />
      ))}
      {slots.length === 1 ? (
        <SingleAccountAndNetworkSelectorTrigger num={slots[0]} />
      ) : (
        <Popover
          title={formatMessage({ id: ETranslations.global_accounts })}
          placement="bottom-end"
          renderTrigger={<AvatarStackTrigger accountsInfo={accountsInfo} />}
          renderContent={<AccountSelectorPopoverContent {...site} />}
        />
      )}
    </SiteAccountsProvider>
  )
}
