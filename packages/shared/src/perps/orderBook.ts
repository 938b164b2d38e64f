/*
 * Reads from the orders themselves how finely prices and sizes are written, and how far the best
 * bid and ask lie apart. Decimals are counted in the text, so a trailing zero counts: 1.50 has
 * two.
 */
import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

type Level = { px: string; sz: string }

const countDecimals = (text: string) => text.split('.')[1]?.length ?? 0

/** Where several counts are equally frequent, the smallest; where none comes twice, the first. */
export function getMostFrequentDecimalPlaces(values: readonly string[]): number {
  if (values.length === 0) return 2
  const counts = new Map<number, number>()
  for (const value of values) {
    const decimals = countDecimals(value)
    counts.set(decimals, (counts.get(decimals) ?? 0) + 1)
  }
  // As many different counts as values means that none repeats. A single value ends here too.
  if (counts.size === values.length) return countDecimals(values[0])
  const highest = Math.max(...counts.values())
  return Math.min(...[...counts].flatMap(([decimals, count]) => (count === highest ? [decimals] : [])))
}

/** What the best orders show of the grid on which prices and sizes lie. */
export function analyzeOrderBookPrecision(bids: readonly Level[], asks: readonly Level[]) {
  const best = [...bids.slice(0, 2), ...asks.slice(0, 2)]
  if (best.length === 0) return { priceDecimals: 2, sizeDecimals: 4 }
  return {
    priceDecimals: getMostFrequentDecimalPlaces(best.map(({ px }) => px)),
    sizeDecimals: getMostFrequentDecimalPlaces(best.map(({ sz }) => sz)),
  }
}

export function calculateSpreadPercentage(bestBid: BigNumber.Value, bestAsk: BigNumber.Value): string {
  const bid = toDecimal(bestBid)
  const ask = toDecimal(bestAsk)
  const mean = bid.plus(ask).div(2)
  const isKnown = bid.isFinite() && ask.isFinite() && !bid.isZero() && !ask.isZero() && !mean.isZero()
  // An unreadable or zero price, or an ask below the bid, shows no spread.
  if (!isKnown || ask.lt(bid)) return '0.000%'
  // Measured against the middle price: 100 and 100.5 give 0.5 / 100.25, or 0.499%.
  return `${ask.minus(bid).div(mean).times(100).toFixed(3, BigNumber.ROUND_HALF_UP)}%`
}
