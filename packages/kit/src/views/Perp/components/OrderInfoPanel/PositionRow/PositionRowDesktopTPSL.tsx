/*
 * Fills the take-profit and stop-loss cell with an edit button and, beside it, what PositionTpsl
 * finds among the coin's open orders.
 */
import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { PositionRowDesktopCell } from './PositionRowDesktopCell'
import type { DesktopCell, PositionRowProps } from './PositionRowProps'
import { PositionTpsl } from './PositionTpsl'

type PositionRowDesktopTPSLProps = DesktopCell &
  Pick<PositionRowProps, 'coin' | 'side' | 'size' | 'onSetTpsl' | 'onViewTpslOrders'>

/**
 * Only onSetTpsl is used here; the rest goes on to PositionTpsl, which needs coin, side and size
 * to pick the orders that belong to this position.
 */
export function PositionRowDesktopTPSL({ columnConfig, onSetTpsl, ...props }: PositionRowDesktopTPSLProps) {
  const title = useIntl().formatMessage({ id: ETranslations.perp_tp_sl_position })
  return (
    <PositionRowDesktopCell columnConfig={columnConfig}>
      <IconButton
        icon="HighlightOutline"
        title={title}
        variant="tertiary"
        size="small"
        ml="$-1.5"
        onPress={onSetTpsl}
      />
      <PositionTpsl {...props} />
    </PositionRowDesktopCell>
  )
}
