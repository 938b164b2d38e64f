/*
 * Turns raw levels into the rows that the book draws. Prices are rounded to the tick, bids down
 * and asks up; levels that land on the same price are merged, and each side keeps a running total
 * from its best price outwards. The depths are then measured against the larger side's total, so
 * the two sides can be compared.
 */
import { BigNumber } from 'bignumber.js'
import { groupDigits } from '@shared/numbers/groupDigits'
import { numberFormat } from '@shared/numbers/numberFormat'
import { ceilToTickFast, floorToTickFast } from './tickRounding'

type Level = { px: string; sz: string }

export type BookRowItem = { price: string; displaySize: string; displayCumSize: string }
export type BookRow = BookRowItem & {
  /** Of the largest total on either side, in percent. */
  depth: number
}

type BookRequest = {
  bids: readonly Level[]
  asks: readonly Level[]
  /** The step between prices. */
  tick: string
  /** Of each side. */
  count: number
  szDecimals: number
}

const FIGURES = 5

/** Short enough for a narrow column, and no size becomes 0. */
function formatSize(size: BigNumber, szDecimals: number): string {
  const wholeDigits = Math.max(1, (size.e ?? 0) + 1)
  if (wholeDigits > FIGURES) return numberFormat(size.toFixed(), { formatter: 'marketCap' })
  return groupDigits(size.toFixed(Math.min(szDecimals, FIGURES - wholeDigits)))
}

/** The best first. Until the exchange has grouped the book anew, this does. */
function sumLevels(levels: readonly Level[], toTick: (price: string) => string, count: number) {
  // A level is merged with the last row only, so the levels must come in sorted.
  const sums: { price: string; size: BigNumber; total: BigNumber }[] = []
  for (const { px, sz } of levels) {
    const price = toTick(px)
    const last = sums.at(-1)
    // Checked before the count: once `count` rows exist, levels at the last price are still added,
    // and only a new price ends the loop.
    if (last?.price === price) {
      last.size = last.size.plus(sz)
      last.total = last.total.plus(sz)
    } else if (sums.length === count) break
    else sums.push({ price, size: new BigNumber(sz), total: (last?.total ?? new BigNumber(0)).plus(sz) })
  }
  return sums
}

export function buildBookRows({ bids, asks, tick, count, szDecimals }: BookRequest) {
  // A tick of '0.5' gives 2 ticks per unit and 1 decimal, a tick of '20' gives 0.05 and 0.
  const ticksPerUnit = new BigNumber(1).div(tick)
  const decimals = new BigNumber(tick).decimalPlaces() ?? 0
  const sides = [
    sumLevels(bids, (price) => floorToTickFast(price, ticksPerUnit, decimals), count),
    sumLevels(asks, (price) => ceilToTickFast(price, ticksPerUnit, decimals), count),
  ]
  // A side's last total is its largest. An empty side adds nothing, and 1e-12 keeps the divisor
  // above zero if the sizes are all 0.
  const largest = BigNumber.max(1e-12, ...sides.flatMap((side) => side.at(-1)?.total ?? []))
  const [bidRows = [], askRows = []] = sides.map((side) =>
    side.map(({ price, size, total }): BookRow => ({
      price,
      displaySize: formatSize(size, szDecimals),
      displayCumSize: formatSize(total, szDecimals),
      depth: Math.round(total.div(largest).times(100).toNumber()),
    })),
  )
  return { bidRows, askRows }
}
