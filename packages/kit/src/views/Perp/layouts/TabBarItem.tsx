import { useIntl } from 'react-intl'
import { focusRing, SizableText, XStack } from '@components/index'
import { usePerpsActiveOpenOrdersAtom, usePerpsActivePositionAtom } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'

const titles = {
  Positions: ETranslations.perp_position_title,
  OpenOrders: ETranslations.perp_open_orders_title,
}

export type PerpMobileTab = keyof typeof titles

type TabBarItemProps = {
  name: PerpMobileTab
  isFocused: boolean
  onPress: (name: PerpMobileTab) => void
}

export function TabBarItem({ name, isFocused, onPress }: TabBarItemProps) {
  const { formatMessage } = useIntl()
  const [{ activePositions }] = usePerpsActivePositionAtom()
  const [{ openOrders }] = usePerpsActiveOpenOrdersAtom()
  const { length: count } = name === 'Positions' ? activePositions : openOrders
  return (
    <XStack
      role="tab"
      aria-selected={isFocused}
      alignItems="center"
      minHeight={44}
      mb={-1}
      borderBottomWidth={2}
      borderColor={isFocused ? '$text' : '$transparent'}
      focusVisibleStyle={focusRing}
      onPress={() => onPress(name)}
    >
      <SizableText size="$bodyLgMedium" color={isFocused ? '$text' : '$textSubdued'} userSelect="none">
        {`${formatMessage({ id: titles[name] })} ${count > 0 ? `(${count})` : ''}`}
      </SizableText>
    </XStack>
  )
}
