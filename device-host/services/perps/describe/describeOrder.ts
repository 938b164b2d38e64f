/*
 * Writes orders for clients, both the open ones and those in the history. Most of what it adds is
 * derived from the trigger: an order without one is a plain limit order, and one with it is named
 * by its kind and by whether it then trades at market.
 */
import type { FrontendOpenOrdersResponse, HistoricalOrdersResponse } from '@nktkas/hyperliquid/api/info'
import type { Order } from '../engine/PerpsEngine'
import type { OrderRecord } from '../Perps'
import { sideOf } from './describeFill'

type DescribedOrder = FrontendOpenOrdersResponse[number]

const nameType = ({ trigger }: Order): DescribedOrder['orderType'] => {
  if (!trigger) return 'Limit'
  if (trigger.kind === 'tp') return trigger.isMarket ? 'Take Profit Market' : 'Take Profit Limit'
  return trigger.isMarket ? 'Stop Market' : 'Stop Limit'
}

const describeCondition = ({ trigger, isBuy }: Order) => {
  if (!trigger) return 'N/A'
  // A stop limits a loss, so one that buys back a short waits for a rise and one that sells a long
  // waits for a fall. Taking profit is the reverse: a sale waits for a rise. Thus sl with isBuy
  // gives above, and tp with isBuy gives below.
  const waitsForRise = (trigger.kind === 'sl') === isBuy
  return `Price ${waitsForRise ? 'above' : 'below'} ${trigger.price.toFixed()}`
}

/**
 * A trigger with an original size of zero is shown as belonging to the whole position. Children
 * are described without children of their own, so the nesting is one level deep.
 */
export const describeOrder = (order: Order, children: readonly Order[] = []): DescribedOrder => ({
  coin: order.coin,
  side: sideOf(order.isBuy),
  limitPx: order.price.toFixed(),
  sz: order.size.toFixed(),
  oid: order.oid,
  timestamp: order.timestamp,
  origSz: order.origSize.toFixed(),
  triggerCondition: describeCondition(order),
  isTrigger: order.trigger !== undefined,
  triggerPx: order.trigger?.price.toFixed() ?? '0.0',
  children: children.map((child) => describeOrder(child)),
  isPositionTpsl: order.trigger !== undefined && order.origSize.isZero(),
  reduceOnly: order.reduceOnly,
  orderType: nameType(order),
  tif: order.trigger ? null : order.tif,
  cloid: order.cloid ?? null,
})

/** The newest first. Stops that wait for an order stand with it. */
export const describeOrders = (orders: readonly Order[]): FrontendOpenOrdersResponse =>
  orders
    .filter(({ parent }) => parent === undefined)
    .toSorted((a, b) => b.oid - a.oid)
    .map((order) =>
      describeOrder(
        order,
        orders.filter(({ parent }) => parent === order.oid),
      ),
    )

/**
 * No children are passed, so a record in the history shows its order alone.
 */
export const describeRecord = ({
  order,
  status,
  statusTimestamp,
}: OrderRecord): HistoricalOrdersResponse[number] => ({
  order: describeOrder(order),
  status,
  statusTimestamp,
})
