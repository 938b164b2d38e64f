import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Tabs, type TabsTabBarProps } from '@components/index'
import type { TokenDetailsParams } from './loadAggregateTabs'
import { TokenDetailsViews } from './TokenDetailsViews'
import type { AnyTokenTab } from './TokenTab'

const renderTabBar = (bar: TabsTabBarProps) => <Tabs.TabBar {...bar} scrollable />

/** The same token by network or address type. It opens where the user left it. */
export function TokenDetailsTabs({ params, tabs }: { params: TokenDetailsParams; tabs: AnyTokenTab[] }) {
  const { walletId, indexedAccountId, accountId, tokenInfo } = params
  const { aggregateToken } = backgroundApiProxy.simpleDb
  const place = { ownerId: indexedAccountId ?? accountId, tokenKey: tokenInfo.$key }
  const { result } = usePromiseResult(
    async () => ({ lastTab: await aggregateToken.getLastActiveTabName(place) }),
    [place.ownerId, place.tokenKey],
  )
  if (!result) return null
  return (
    <Tabs.Container
      initialTabName={result.lastTab}
      renderTabBar={renderTabBar}
      onTabChange={({ tabName }) => void aggregateToken.setLastActiveTabName({ ...place, tabName })}
    >
      {tabs.map((tab) => (
        <Tabs.Tab key={tab.name} name={tab.name}>
          <TokenDetailsViews walletId={walletId} indexedAccountId={indexedAccountId} tab={tab} />
        </Tabs.Tab>
      ))}
    </Tabs.Container>
  )
}
