import { useIntl } from 'react-intl'
import { focusRing, SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export type HistoryTab = 'Trades' | 'Account'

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
        <XStack
          key={key}
          role="tab"
          aria-selected={key === activeTab}
          alignItems="center"
          minHeight={44}
          mb={-1}
          borderBottomWidth={2}
          borderColor={key === activeTab ? '$text' : '$transparent'}
          focusVisibleStyle={focusRing}
          onPress={() => onTabChange(key)}
        >
          <SizableText
            size="$bodyLgMedium"
            color={key === activeTab ? '$text' : '$textSubdued'}
            userSelect="none"
          >
            {formatMessage({ id: titleId })}
          </SizableText>
        </XStack>
      ))}
    </XStack>
  )
}
