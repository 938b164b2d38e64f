/*
 * Offers closing at market or by a limit order as two links in one cell. Both call the same
 * onClosePosition and differ only in the type they pass.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { PositionRowDesktopCell } from './PositionRowDesktopCell'
import type { DesktopCell, PositionRowProps } from './PositionRowProps'
import { TextAction } from './TextAction'

/** Two ways to close it. */
export function PositionRowDesktopActions({
  columnConfig,
  onClosePosition,
}: DesktopCell & Pick<PositionRowProps, 'onClosePosition'>) {
  const { formatMessage } = useIntl()
  // TextAction calls onPress without arguments, so each link needs its own arrow function to
  // supply the type.
  return (
    <PositionRowDesktopCell columnConfig={columnConfig} gap="$3">
      <TextAction onPress={() => onClosePosition('market')}>
        {formatMessage({ id: ETranslations.perp_position_market })}
      </TextAction>
      <TextAction onPress={() => onClosePosition('limit')}>
        {formatMessage({ id: ETranslations.perp_position_limit })}
      </TextAction>
    </PositionRowDesktopCell>
  )
}
