/*
 * Shows one tab per token and remembers which was open last. The stored name is read first and
 * nothing is drawn until that is done; then the container starts on it and writes each change back
 * under the same owner and token. For an aggregate token the bar also has a select list, whose
 * choice goes through the bar's own onTabPress.
 */
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Tabs, type TabsTabBarProps } from '@components/index'
import type { TokenDetailsParams } from './loadAggregateTabs'
import { TokenDetailsTabToolbar } from './TokenDetailsTabToolbar'
import { TokenDetailsViews } from './TokenDetailsViews'
import type { AnyTokenTab } from './TokenTab'

/** The same token by network or address type. It opens where the user left it. */
export function TokenDetailsTabs({ params, tabs }: { params: TokenDetailsParams; tabs: AnyTokenTab[] }) {
  const { walletId, indexedAccountId, accountId, tokenInfo } = params
  const { aggregateToken } = backgroundApiProxy.simpleDb
  // Accounts under one indexed account share the remembered tab; an account without one keeps its
  // own.
  const place = { ownerId: indexedAccountId ?? accountId, tokenKey: tokenInfo.$key }
  // The object tells the two kinds of nothing apart: result is undefined while reading, but {
  // lastTab: undefined } when no tab was stored.
  const { result } = usePromiseResult(
    async () => ({ lastTab: await aggregateToken.getLastActiveTabName(place) }),
    [place.ownerId, place.tokenKey],
  )
  const renderTabBar = (bar: TabsTabBarProps) => (
    <Tabs.TabBar
      {...bar}
      scrollable
      renderToolbar={({ focusedTab }) =>
        tokenInfo.isAggregateToken && (
          <TokenDetailsTabToolbar
            tokens={tabs}
            focusedTab={focusedTab}
            onSelected={({ name }) => bar.onTabPress(name)}
          />
        )
      }
    />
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
