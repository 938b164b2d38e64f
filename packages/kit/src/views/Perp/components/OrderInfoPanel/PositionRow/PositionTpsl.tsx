/*
 * Looks up the coin's open orders and shows either the take-profit and stop-loss prices of the
 * position or a link to the orders. findPositionTpsl decides which orders count and whether the
 * prices tell the whole story.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import { usePerpsOpenOrdersByCoin } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { findPositionTpsl } from './findPositionTpsl'
import type { PositionRowProps } from './PositionRowProps'
import { TextAction } from './TextAction'

type PositionTpslProps = Pick<PositionRowProps, 'coin' | 'side' | 'size' | 'onViewTpslOrders'>

/** Where the position would be closed, or the way to its orders. */
export function PositionTpsl({ coin, side, size, onViewTpslOrders }: PositionTpslProps) {
  const { formatMessage } = useIntl()
  const orders = usePerpsOpenOrdersByCoin(coin)
  const { text, hasOthers } = useMemo(() => findPositionTpsl(orders, { side, size }), [orders, side, size])
  // Both are needed for the link. Without a callback there is nowhere to go, so the prices are
  // shown even when other orders exist, with "--" for a missing one, as in "2100/--".
  if (hasOthers && onViewTpslOrders) {
    return (
      <TextAction onPress={onViewTpslOrders}>
        {formatMessage({ id: ETranslations.perp_position_view_orders })}
      </TextAction>
    )
  }
  return (
    <SizableText size="$bodyMd" fontVariant="tabular-nums" numberOfLines={1}>
      {text}
    </SizableText>
  )
}
