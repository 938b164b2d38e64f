/*
 * Puts the token's three lists into tabs beneath a header that the caller draws. One table, tabs,
 * gives each tab its name, its list and its column names; the tab bar looks up the column names of
 * the focused tab there, and logTab reports each change of tab by its index. The order of the
 * table therefore ties all of them together.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Stack, Tabs, type TabsTabBarProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ETabSelect } from '@shared/logger/scopes/dexEnums'
import { Holders, HoldersHeader } from './Holders'
import { Portfolio, PortfolioHeader } from './Portfolio'
import { TransactionsHeader, TransactionsHistory } from './TransactionsHistory'

const tabs = [
  { id: ETranslations.dexmarket_details_transactions, List: TransactionsHistory, Header: TransactionsHeader },
  { id: ETranslations.dexmarket_details_myposition, List: Portfolio, Header: PortfolioHeader },
  { id: ETranslations.dexmarket_details_holders, List: Holders, Header: HoldersHeader },
]
/**
 * Runs parallel to tabs: index 2 is Holders in both. Whoever moves or adds a tab must do the same
 * here, or the log names the wrong one.
 */
const tabSelects = [ETabSelect.Transactions, ETabSelect.Portfolio, ETabSelect.Holders]

const logTab = (index: number) => {
  // An index beyond the array gives undefined, and nothing is logged.
  const tabSelect = tabSelects[index]
  if (tabSelect) defaultLogger.dex.actions.dexBottomTabs({ tabSelect })
}

/** The names of the columns stay in sight with those of the tabs. */
function TabBarWithColumns(bar: TabsTabBarProps) {
  // The focused tab is known only by its translated name, so its position in tabNames leads to the
  // entry in tabs. The names must differ in every language. A name that isn't found gives -1, and
  // no column names are drawn.
  const Header = tabs[bar.tabNames.indexOf(bar.focusedTab)]?.Header
  return (
    <Stack bg="$bgApp">
      <Tabs.TabBar {...bar} />
      {Header && <Header />}
    </Stack>
  )
}
const renderTabBar = (bar: TabsTabBarProps) => <TabBarWithColumns {...bar} />

/** The token's trades, what the user has of it, and who else has it. */
export function InformationTabs({ renderHeader }: { renderHeader: () => ReactNode }) {
  const { formatMessage } = useIntl()
  return (
    <Tabs.Container renderHeader={renderHeader} renderTabBar={renderTabBar} onIndexChange={logTab}>
      {tabs.map(({ id, List }) => (
        <Tabs.Tab key={id} name={formatMessage({ id })}>
          <List />
        </Tabs.Tab>
      ))}
    </Tabs.Container>
  )
}
