/*
 * Draws one tab of the holdings with its title and the current number of entries, read from the
 * atoms.
 */
import { useIntl } from 'react-intl'
import { Tabs } from '@components/index'
import { usePerpsActiveOpenOrdersAtom, usePerpsActivePositionAtom } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The keys also form the tab type. A further tab needs a title here and its own count below, where
 * anything but Positions counts the open orders.
 */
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
  // Three positions add (3) to the title; zero adds no number.
  const { length: count } = name === 'Positions' ? activePositions : openOrders
  return (
    <Tabs.TabBarItem
      name={`${formatMessage({ id: titles[name] })} ${count > 0 ? `(${count})` : ''}`}
      isFocused={isFocused}
      onPress={() => onPress(name)}
    />
  )
}
