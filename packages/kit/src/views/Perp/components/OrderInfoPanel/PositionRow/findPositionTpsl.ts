import type { PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'

/** Of several of one kind, the last in the list shows. */
export function findPositionTpsl(orders: readonly PerpsOpenOrder[]) {
  const ofPosition = orders.filter(({ isPositionTpsl }) => isPositionTpsl)
  const findPrice = (kind: 'Take' | 'Stop') =>
    ofPosition.findLast(({ orderType }) => orderType.startsWith(kind))?.triggerPx
  const [takeProfit, stopLoss] = [findPrice('Take'), findPrice('Stop')]
  return {
    text: `${takeProfit ?? '--'}/${stopLoss ?? '--'}`,
    /** All that there is to see are other orders. */
    hasOnlyOthers: !takeProfit && !stopLoss && orders.length > ofPosition.length,
  }
}
