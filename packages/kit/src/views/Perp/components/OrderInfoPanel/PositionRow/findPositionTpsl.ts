import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpsSide } from '@shared/perps/positions'
import { formatPrice } from '../formatPrice'
import { coversPosition } from '../SetTpslForm/coversPosition'

/** Also those that came with an order, or for a part. What was set for a short doesn't close a long. */
export const listPositionTriggers = (orders: readonly PerpsOpenOrder[], side: PerpsSide) =>
  orders.filter(
    ({ isTrigger, reduceOnly, side: closing }) =>
      isTrigger && reduceOnly && closing === (side === 'long' ? 'A' : 'B'),
  )

/** Of several of one kind, the last in the list shows. */
export function findPositionTpsl(
  orders: readonly PerpsOpenOrder[],
  { side, size }: { side: PerpsSide; size: string },
) {
  const triggers = listPositionTriggers(orders, side)
  const ofPosition = triggers.filter(
    (order) => order.isPositionTpsl && coversPosition(order, toDecimal(size)),
  )
  const findPrice = (kind: 'Take' | 'Stop') =>
    ofPosition.findLast(({ orderType }) => orderType.startsWith(kind))?.triggerPx
  const [takeProfit, stopLoss] = [findPrice('Take'), findPrice('Stop')]
  const write = (price?: string) => (price ? formatPrice(price) : '--')
  return {
    text: `${write(takeProfit)}/${write(stopLoss)}`,
    /** The prices don't tell all: another trigger may close it first, or there are only other orders. */
    hasOthers:
      triggers.length > ofPosition.length || (!takeProfit && !stopLoss && orders.length > ofPosition.length),
  }
}
