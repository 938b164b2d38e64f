import { useIsWebHorizontalLayout, XStack } from '@components/index'
import { AccountSelectorActiveAccountHome, NetworkSelectorTriggerHome } from '../AccountSelector'
import { UrlAccountNavHeader } from './UrlAccountNavHeader'

export function UrlAccountPageHeader() {
  const isWide = useIsWebHorizontalLayout()
  return (
    <XStack alignItems="center" gap="$2" minWidth={0}>
      <UrlAccountNavHeader.Address />
      {isWide && <NetworkSelectorTriggerHome num={0} recordNetworkHistoryEnabled hideOnNoAccount />}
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
