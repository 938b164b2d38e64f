/*
 * Connects the row of a site's connection to its slot: the hooks supply the account, the loading
 * state and the opening of the selector, and the row only draws them.
 */
import { AccountSelectorTriggerDappConnectionCmp } from './AccountSelectorTriggerDappConnectionCmp'
import type { DappTriggerProps } from './DappTriggerProps'
import { useAccountSelectorTrigger } from './useAccountSelectorTrigger'
import { useIsSlotLoading } from './useIsSlotLoading'

/** The account that a site is connected with. */
export function AccountSelectorTriggerDappConnection({
  num,
  disabled = false,
  beforeShowTrigger,
  loadingDuration,
  ...settings
}: DappTriggerProps) {
  const isLoading = useIsSlotLoading({ num, loadingDuration })
  const { activeAccount, showAccountSelector } = useAccountSelectorTrigger({ num, linkNetwork: true })
  const { account, wallet, indexedAccount } = activeAccount
  // The row is locked while the slot loads, so a press can't start from an account that is about
  // to change.
  return (
    <AccountSelectorTriggerDappConnectionCmp
      account={account}
      wallet={wallet}
      indexedAccount={indexedAccount}
      isLoading={isLoading}
      triggerDisabled={isLoading || disabled}
      handlePress={async () => {
        // Awaited, so that the selector opens only after the caller's preparation is done.
        await beforeShowTrigger?.()
        showAccountSelector()
      }}
      {...settings}
    />
  )
}
