/*
 * Draws the row of tabs above the history and reports a press to the parent, which holds the
 * active tab. Nothing is kept here, so the focus moves once the parent passes a new `activeTab`.
 */
import { useIntl } from 'react-intl'
import { Tabs, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export type HistoryTab = 'Trades' | 'Account'

/**
 * The order here is the order on screen. Each key also serves as React's key.
 */
const tabs: readonly { key: HistoryTab; titleId: ETranslations }[] = [
  { key: 'Trades', titleId: ETranslations.perp_trades_history_title },
  { key: 'Account', titleId: ETranslations.perp_account_history },
]

type TabHeaderProps = { activeTab: HistoryTab; onTabChange: (tab: HistoryTab) => void }

export function TabHeader({ activeTab, onTabChange }: TabHeaderProps) {
  const { formatMessage } = useIntl()
  return (
    <XStack role="tablist" px="$5" gap="$5" borderBottomWidth={1} borderColor="$borderSubdued">
      {tabs.map(({ key, titleId }) => (
        <Tabs.TabBarItem
          key={key}
          name={formatMessage({ id: titleId })}
          isFocused={key === activeTab}
          onPress={() => onTabChange(key)}
        />
      ))}
    </XStack>
  )
}
