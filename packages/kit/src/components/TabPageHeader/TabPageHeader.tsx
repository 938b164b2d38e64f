import type { ReactNode } from 'react'
import { useWindowDimensions } from 'react-native'
import { HeaderButtonGroup, NavBackButton, Stack, useMedia, XStack } from '@components/index'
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
import { DeriveTypeSelectorTriggerForHome } from '../DeriveTypeSelector/DeriveTypeSelectorTriggerForHome'
import { GiftAction } from './GiftAction'
import { HeaderMDSearch } from './HeaderMDSearch'
import { HeaderRow } from './HeaderRow'
import { HeaderNotificationIconButton } from './HeaderNotificationIconButton'
import { HeaderTitle } from './HeaderTitle'
import { KelvraIdButton } from './KelvraIdButton'
import { ScanQrCodeButton } from './ScanQrCodeButton'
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

const ActiveAccount = () => (
  <Stack flexShrink={1} minWidth={0} $xs={{ flexBasis: '100%' }}>
    <AccountSelectorTriggerHome num={0} />
  </Stack>
)

function CopyAddress() {
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <AccountSelectorActiveAccountHome
      num={0}
      showAccountAddress={false}
      // Before there is a backup, nothing should be received.
      showCopyButton={!isWalletNotBackedUp(wallet)}
      showCreateAddressButton={false}
      showNoAddressTip={false}
    />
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
  const { gtMd } = useMedia()
  // The settings lead there, too, and the account's name needs the room.
  const isNarrow = useWindowDimensions().width < 360
  const page = { sceneName, tabRoute }
  const left = sceneName === EAccountSelectorSceneName.homeUrlAccount ? <UrlAccount /> : <ActiveAccount />
  const right = (
    <HeaderButtonGroup>
      <ScanQrCodeButton />
      <HeaderNotificationIconButton />
      {/* On phones the Kelvra ID's page leads there. */}
      {gtMd && <GiftAction />}
      {!isNarrow && <KelvraIdButton />}
      <SettingsButton />
    </HeaderButtonGroup>
  )
  return (
    <AccountSelectorProviderMirror enabledNum={slots} config={{ sceneName, sceneUrl: '' }}>
      <HeaderRow $xs={{ flexWrap: 'wrap' }} testID="tab-page-header">
        {/* In the smallest windows the account has a line of its own, and all buttons share the next one. */}
        <XStack flex={1} minWidth={0} alignItems="center" gap="$3" $xs={{ display: 'contents' }}>
          {customHeaderLeftItems === undefined ? left : customHeaderLeftItems}
        </XStack>
        {gtMd && <HeaderMDSearch {...page} width={360} />}
        {customHeaderRightItems === undefined ? right : customHeaderRightItems}
      </HeaderRow>
      {!gtMd && <HeaderMDSearch {...page} mx="$5" mb="$2" />}
      {tabRoute === ETabRoutes.Home && (
        <XStack
          alignItems="center"
          justifyContent="center"
          gap="$4"
          px="$5"
          pb="$1"
          bg="$bgApp"
          $gtSm={{ justifyContent: 'flex-start' }}
        >
          <NetworkSelectorTriggerHome num={0} recordNetworkHistoryEnabled hideOnNoAccount />
          <DeriveTypeSelectorTriggerForHome num={0} />
          {/* Beside the account, small phones have no room for it. */}
          <CopyAddress />
        </XStack>
      )}
    </AccountSelectorProviderMirror>
  )
}
