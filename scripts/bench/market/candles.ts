/*
 * Makes 2,000 hourly candles up to the last full hour, the same for both charts.
 */
import type { MarketCandle } from '@shared/types/marketToken'

const hour = 3600
const end = Math.floor(Date.now() / 1000 / hour) * hour

/** A price that goes up and down. */
const priceAt = (index: number) => 80 + 5 * Math.sin(index / 40) + Math.sin(index * 7)

export const candles = Array.from({ length: 2000 }, (_, index): MarketCandle => {
  // Each close is the next candle's open, as both come from priceAt with the same index.
  const [open, close] = [priceAt(index), priceAt(index + 1)]
  return {
    t: end - (2000 - index) * hour,
    o: open.toFixed(2),
    h: (Math.max(open, close) + 0.5).toFixed(2),
    l: (Math.min(open, close) - 0.5).toFixed(2),
    c: close.toFixed(2),
    v: String(100 + (index % 50)),
  }
})
