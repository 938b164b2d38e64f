/*
 * Shows the shortened address of the account in slot 0 with a copy button beside it; the
 * selector's own address stays off, so it doesn't appear twice.
 */
import { XStack } from '@components/index'
import { AccountSelectorActiveAccountHome } from '../AccountSelector'
import { UrlAccountNavHeader } from './UrlAccountNavHeader'

export function UrlAccountPageHeader() {
  return (
    <XStack alignItems="center" gap="$2" minWidth={0}>
      <UrlAccountNavHeader.Address />
      <AccountSelectorActiveAccountHome
        num={0}
        showAccountAddress={false}
        showCopyButton
        showCreateAddressButton={false}
        showNoAddressTip={false}
      />
    </XStack>
  )
}
