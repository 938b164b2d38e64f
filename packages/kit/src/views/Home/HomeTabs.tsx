import { useIntl } from 'react-intl'
import { Stack, Tabs, type TabsTabBarProps } from '@components/index'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { ETranslations } from '@shared/locale/ETranslations'
import { HomeHeaderContainer } from './header/HomeHeaderContainer'
import { TxHistoryListContainer } from './history/TxHistoryListContainer'
import { TabHeaderSettings } from './tabSettings/TabHeaderSettings'
import { TokenListContainer } from './tokens/TokenListContainer'
import { useHomeTokens } from './tokens/useHomeTokens'
import { useFreshAddressSync } from './useFreshAddressSync'

const renderHeader = () => <HomeHeaderContainer />

const renderTabBar = (bar: TabsTabBarProps) => (
  <Tabs.TabBar
    {...bar}
    scrollable
    renderToolbar={({ focusedTab }) => (
      <Stack px="$4">
        <TabHeaderSettings focusedTab={focusedTab} />
      </Stack>
    )}
  />
)

/** What an account holds and what it did, under what it is worth. */
export function HomeTabs({ account }: { account: HomeAccount }) {
  const intl = useIntl()
  const tokens = useHomeTokens({ account })
  useFreshAddressSync(account)
  return (
    <Tabs.Container renderHeader={renderHeader} renderTabBar={renderTabBar}>
      <Tabs.Tab name={intl.formatMessage({ id: ETranslations.global_crypto })}>
        <TokenListContainer account={account} {...tokens} />
      </Tabs.Tab>
      <Tabs.Tab name={intl.formatMessage({ id: ETranslations.global_history })}>
        <TxHistoryListContainer account={account} />
      </Tabs.Tab>
    </Tabs.Container>
  )
}
