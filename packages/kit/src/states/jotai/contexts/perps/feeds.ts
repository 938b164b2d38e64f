/*
 * Turns the exchange's messages into the next value of the account and market atoms. Each reader
 * takes what is known and what has arrived and returns a value without changing either, so the
 * caller has only to store the result. The readers that take an `accountAddress` compare it with
 * the known one first: entries of another account are neither reused nor mixed in.
 */
import type { UserNonFundingLedgerUpdatesEvent, WebData2Event } from '@nktkas/hyperliquid/api/subscription'
import { PERPS_FILTERED_LEDGER_TYPES } from '@shared/constants/perps'
import { newestFirst } from '@shared/helpers/readPastTime'
import { toDecimal } from '@shared/numbers/toDecimal'
import type {
  PerpsAssetCtx,
  PerpsLedgerUpdates,
  PerpsOpenOrder,
  PerpsOpenOrders,
  PerpsPosition,
  PerpsPositions,
} from './atoms'

// What a message makes of what is known. Whatever stays the same stays the same object: its rows don't render again.

const isSameList = (known: readonly unknown[], next: readonly unknown[]) =>
  known.length === next.length && next.every((item, index) => item === known[index])

/**
 * A context is replaced only when one of these differs. A figure that gets shown elsewhere has to
 * be listed here, or it stays at its old value while the others stand still.
 */
const shownFigures = [
  'midPx',
  'markPx',
  'oraclePx',
  'prevDayPx',
  'funding',
  'openInterest',
  'dayNtlVlm',
] as const

export function readAssetCtxs(
  known: readonly (PerpsAssetCtx | undefined)[],
  next: readonly PerpsAssetCtx[],
): readonly (PerpsAssetCtx | undefined)[] {
  // The place in the message is the asset id, so nothing may be filtered out or sorted here.
  const assetCtxs = next.map((ctx, assetId) => {
    const old = known[assetId]
    return old && shownFigures.every((name) => old[name] === ctx[name]) ? old : ctx
  })
  return isSameList(known, assetCtxs) ? known : assetCtxs
}

/**
 * NaN becomes 0, since a comparator that returns NaN gives no dependable order.
 */
const valueOf = ({ position }: PerpsPosition) => toDecimal(position.positionValue).toNumber() || 0

export function readPositions({
  known,
  accountAddress,
  positions,
}: {
  known: PerpsPositions
  accountAddress: string
  positions: readonly PerpsPosition[]
}): PerpsPositions {
  const old = known.accountAddress === accountAddress ? known.activePositions : []
  const byCoin = new Map(old.map((item) => [item.position.coin, item]))
  // `szi` is signed, so `abs` lets a short of "-2" through, while "0" or an empty text is dropped.
  const activePositions = positions
    .filter(({ position }) =>
      toDecimal(position.szi || '0')
        .abs()
        .gt(0),
    )
    .toSorted((one, other) => valueOf(other) - valueOf(one))
    .map((item) => {
      const same = byCoin.get(item.position.coin)
      return same && JSON.stringify(same) === JSON.stringify(item) ? same : item
    })
  // The address has to match too: for two accounts without positions the lists are equal, and the
  // new one would get the value marked with the old address.
  const isSame = known.accountAddress === accountAddress && isSameList(old, activePositions)
  return isSame ? known : { accountAddress, activePositions }
}

/**
 * The same `oid` isn't enough, as size and prices can differ under it. A change in a field that
 * isn't compared here doesn't replace the known order.
 */
const isSameOrder = (one: PerpsOpenOrder, other: PerpsOpenOrder | undefined) =>
  one.oid === other?.oid &&
  one.sz === other.sz &&
  one.limitPx === other.limitPx &&
  one.triggerPx === other.triggerPx &&
  JSON.stringify(one.children) === JSON.stringify(other.children)

export function buildOpenOrdersByCoinMap(
  openOrders: readonly PerpsOpenOrder[],
  known: PerpsOpenOrders['openOrdersByCoin'] = {},
): PerpsOpenOrders['openOrdersByCoin'] {
  const byCoin = new Map<string, PerpsOpenOrder[]>()
  for (const order of openOrders) {
    const orders = byCoin.get(order.coin)
    if (orders) orders.push(order)
    else byCoin.set(order.coin, [order])
  }
  return Object.fromEntries(
    [...byCoin].map(([coin, orders]) => {
      const old = known[coin]
      // Compared place by place, so orders that only swap places make a new list. An unknown coin
      // has no length and fails before `old[i]` is read.
      const isSame = old?.length === orders.length && orders.every((order, i) => isSameOrder(order, old[i]))
      return [coin, isSame ? old : orders]
    }),
  )
}

export function readOpenOrders({
  known,
  accountAddress,
  orders,
}: {
  known: PerpsOpenOrders
  accountAddress: string
  orders: WebData2Event['openOrders']
}): PerpsOpenOrders {
  const isOwn = known.accountAddress === accountAddress
  // The others are of the exchange's spot markets.
  const openOrders = orders.filter(({ coin }) => !coin.startsWith('@'))
  const isSame =
    isOwn &&
    known.openOrders.length === openOrders.length &&
    openOrders.every((order, index) => isSameOrder(order, known.openOrders[index]))
  if (isSame) return known
  const openOrdersByCoin = buildOpenOrdersByCoinMap(openOrders, isOwn ? known.openOrdersByCoin : undefined)
  return { accountAddress, openOrders, openOrdersByCoin }
}

export function readLedgerUpdates({
  known,
  accountAddress,
  message,
}: {
  known: PerpsLedgerUpdates
  accountAddress: string
  message: UserNonFundingLedgerUpdatesEvent
}): PerpsLedgerUpdates {
  // A snapshot replaces the list, and so does a first message for another account. With a and b
  // known, a later message of b and c adds c alone.
  const isAdded = !message.isSnapshot && known.accountAddress === accountAddress
  const old = isAdded ? known.updates : []
  const hashes = new Set(old.map(({ hash }) => hash))
  const fresh = message.nonFundingLedgerUpdates.filter(
    ({ hash, delta }) => !hashes.has(hash) && !PERPS_FILTERED_LEDGER_TYPES.has(delta.type),
  )
  const updates = [...fresh, ...old].toSorted(newestFirst(({ time }) => time))
  return { accountAddress, updates, isSubscribed: true }
}
