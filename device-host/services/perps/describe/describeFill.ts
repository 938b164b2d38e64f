/*
 * Writes the engine's fills for clients and can join those that came from one taking order. The
 * joining works on fills already described, so it reads their strings back into numbers.
 */
import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import { BigNumber } from 'bignumber.js'
import { nameDirection } from '../engine/applyTrade'
import type { Fill } from '../engine/PerpsEngine'

/** Trades here are in no transaction of their own. */
const noHash = `0x${'0'.repeat(64)}` as const

export const sideOf = (isBuy: boolean) => (isBuy ? ('B' as const) : ('A' as const))

/**
 * The prefix is taken off first, so addresses with and without it come out alike.
 */
export const readAddress = (address: string): `0x${string}` =>
  `0x${address.replace(/^0x/i, '').toLowerCase()}`

export function describeFill(fill: Fill, mark: BigNumber): UserFillsResponse[number] {
  const { coin, price, size, isBuy, time, startPosition, dir, closedPnl, oid, crossed, fee, tid } = fill
  return {
    coin,
    px: price.toFixed(),
    sz: size.toFixed(),
    side: sideOf(isBuy),
    time,
    startPosition: startPosition.toFixed(),
    dir,
    closedPnl: closedPnl.decimalPlaces(6).toFixed(),
    hash: noHash,
    oid,
    crossed,
    fee: fee.toFixed(),
    tid,
    feeToken: 'USDC',
    twapId: null,
    ...(fill.cloid ? { cloid: fill.cloid } : {}),
    ...(fill.isLiquidation
      ? {
          liquidation: {
            liquidatedUser: readAddress(fill.owner),
            markPx: mark.toFixed(),
            method: 'market' as const,
          },
        }
      : {}),
  }
}

/** What one order took from several others at once counts as one fill. */
export function joinFills(fills: UserFillsResponse): UserFillsResponse {
  const joined = new Map<string, UserFillsResponse[number]>()
  for (const fill of fills) {
    // Fills that took share a key by order and time. A maker's fill has its own tid as key and
    // stays alone.
    const key = fill.crossed ? `${fill.oid} ${fill.time}` : String(fill.tid)
    const known = joined.get(key)
    if (!known) {
      joined.set(key, fill)
      continue
    }
    const add = (name: 'sz' | 'fee' | 'closedPnl') => new BigNumber(known[name]).plus(fill[name])
    const size = add('sz')
    // The first fill met gives the starting position, so fills must come in the order they
    // happened. From a long of 1, sales of 1 and 2 are named by the step from 1 to -2.
    const before = new BigNumber(known.startPosition)
    // The joined price is weighted by size: 1 at 100 and 3 at 104 make 412 / 4 = 103.
    const paid = new BigNumber(known.px).times(known.sz).plus(new BigNumber(fill.px).times(fill.sz))
    joined.set(key, {
      ...known,
      sz: size.toFixed(),
      px: paid.div(size).decimalPlaces(6).toFixed(),
      // The first may only have closed what the others turned.
      dir: nameDirection(before, known.side === 'B' ? before.plus(size) : before.minus(size)),
      fee: add('fee').toFixed(),
      closedPnl: add('closedPnl').toFixed(),
    })
  }
  // A Map keeps the place of a key that is set again, so a joined fill stands where its first part
  // stood.
  return [...joined.values()]
}
