import type { ReactNode } from 'react'
import { HeaderButtonGroup, NavBackButton, XStack } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETabRoutes } from '@shared/routes'
import {
  AccountSelectorActiveAccountHome,
  AccountSelectorProviderMirror,
  AccountSelectorTriggerHome,
  isWalletNotBackedUp,
  NetworkSelectorTriggerHome,
} from '../AccountSelector'
import { HeaderTitle } from './HeaderTitle'
import { SettingsButton } from './SettingsButton'

type TabPageHeaderProps = {
  sceneName: EAccountSelectorSceneName
  tabRoute: ETabRoutes
  /** In place of the account; null leaves the side empty. */
  customHeaderLeftItems?: ReactNode
  /** In place of the buttons; null leaves the side empty. */
  customHeaderRightItems?: ReactNode
}

const slots = [0]

function ActiveAccount() {
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <>
      <AccountSelectorTriggerHome num={0} />
      <AccountSelectorActiveAccountHome
        num={0}
        showAccountAddress={false}
        // Before there is a backup, nothing should be received.
        showCopyButton={!isWalletNotBackedUp(wallet)}
        showCreateAddressButton={false}
        showNoAddressTip={false}
      />
    </>
  )
}

const UrlAccount = () => (
  <>
    <NavBackButton />
    <HeaderTitle sceneName={EAccountSelectorSceneName.homeUrlAccount} />
  </>
)

/** Stands on top of a tab's page: whose wallet it shows, and what is always at hand. */
export function TabPageHeader(props: TabPageHeaderProps) {
  const { sceneName, tabRoute, customHeaderLeftItems, customHeaderRightItems } = props
  const left = sceneName === EAccountSelectorSceneName.homeUrlAccount ? <UrlAccount /> : <ActiveAccount />
  const right = (
    <HeaderButtonGroup>
      {tabRoute === ETabRoutes.Home && (
        <NetworkSelectorTriggerHome num={0} size="small" recordNetworkHistoryEnabled hideOnNoAccount />
      )}
      <SettingsButton />
    </HeaderButtonGroup>
  )
  return (
    <AccountSelectorProviderMirror enabledNum={slots} config={{ sceneName, sceneUrl: '' }}>
      <XStack
        alignItems="center"
        gap="$3"
        minHeight="calc(56px + env(safe-area-inset-top))"
        px="$5"
        pt="env(safe-area-inset-top)"
        bg="$bgApp"
        testID="tab-page-header"
      >
        <XStack flex={1} minWidth={0} alignItems="center" gap="$3">
          {customHeaderLeftItems === undefined ? left : customHeaderLeftItems}
        </XStack>
        {customHeaderRightItems === undefined ? right : customHeaderRightItems}
      </XStack>
    </AccountSelectorProviderMirror>
  )
}
