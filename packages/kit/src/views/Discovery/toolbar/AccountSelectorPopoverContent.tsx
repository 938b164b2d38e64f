/*
 * Lists the accounts of one site in a popover, a row for each slot. Each row gets closePopover to
 * call before it shows its own selector, so the two don't lie over each other.
 */
import { usePopoverContext, YStack } from '@components/index'
import { DAppAccountListItem } from '@kit/components/SiteAccounts'
import { SiteAccountsProvider, type SiteAccounts } from './SiteAccountsProvider'

/** Each account that the site has, to be changed. */
export function AccountSelectorPopoverContent(site: SiteAccounts) {
  const { closePopover } = usePopoverContext()
  return (
    <SiteAccountsProvider {...site}>
      <YStack gap="$3" p="$5" pt="$2">
        {site.accountsInfo.map(({ num }) => (
          <DAppAccountListItem key={num} num={num} beforeShowTrigger={closePopover} />
        ))}
      </YStack>
    </SiteAccountsProvider>
  )
}
