import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import type { PerpsSide } from '@shared/perps/positions'

/** Those that were set for a short don't close a long. */
export const listPositionTriggers = (orders: readonly PerpsOpenOrder[], side: PerpsSide) =>
  orders.filter((order) => order.isPositionTpsl && order.side === (side === 'long' ? 'A' : 'B'))

/** Of several of one kind, the last in the list shows. */
export function findPositionTpsl(orders: readonly PerpsOpenOrder[], side: PerpsSide) {
  const ofPosition = listPositionTriggers(orders, side)
  const findPrice = (kind: 'Take' | 'Stop') =>
    ofPosition.findLast(({ orderType }) => orderType.startsWith(kind))?.triggerPx
  const [takeProfit, stopLoss] = [findPrice('Take'), findPrice('Stop')]
  return {
    text: `${takeProfit ?? '--'}/${stopLoss ?? '--'}`,
    /** All that there is to see are other orders. */
    hasOnlyOthers: !takeProfit && !stopLoss && orders.length > ofPosition.length,
  }
}
