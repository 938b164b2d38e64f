/*
 * Shows earn and perps content in two tabs whose internal names are the EExportTab values. The
 * visible labels are put in by the tab bar, so a translation never changes which tab is meant.
 */
import type { ReactNode } from 'react'
import { Tabs } from '@components/index'
import { EExportTab } from '@shared/enums/exportInvites'

type RewardTypeTabsProps = {
  earnLabel?: string
  perpsLabel?: string
  earnContent: ReactNode
  perpsContent: ReactNode
  /**
   * Just the starting tab; later changes are reported through onTabChange.
   */
  initialTab?: EExportTab
  onTabChange?: (tab: EExportTab) => void
}

export function RewardTypeTabs({
  earnLabel,
  perpsLabel,
  earnContent,
  perpsContent,
  initialTab = EExportTab.Earn,
  onTabChange,
}: RewardTypeTabsProps) {
  // A tab with a missing or empty label shows its internal name instead.
  const labels: Record<string, string | undefined> = {
    [EExportTab.Earn]: earnLabel,
    [EExportTab.Perp]: perpsLabel,
  }
  // The tab bar reports a plain string. Perp is recognised and any other name becomes Earn, so
  // callers get a proper EExportTab.
  return (
    <Tabs.Container
      initialTabName={initialTab}
      onTabChange={({ tabName }) =>
        onTabChange?.(tabName === EExportTab.Perp ? EExportTab.Perp : EExportTab.Earn)
      }
      renderTabBar={(bar) => (
        <Tabs.TabBar
          {...bar}
          renderItem={({ name, ...item }) => (
            <Tabs.TabBarItem {...item} name={labels[name] || name} onPress={() => bar.onTabPress(name)} />
          )}
        />
      )}
    >
      <Tabs.Tab name={EExportTab.Earn}>{earnContent}</Tabs.Tab>
      <Tabs.Tab name={EExportTab.Perp}>{perpsContent}</Tabs.Tab>
    </Tabs.Container>
  )
}
