/*
 * Builds the candles of one coin from all its trades and gives them the exchange's field names.
 * Requests and answers are in milliseconds, while trades and buildCandles count in seconds, so
 * times are converted on the way in and out.
 */
import type { CandleSnapshotResponse } from '@nktkas/hyperliquid/api/info'
import { BigNumber } from 'bignumber.js'
import { buildCandles } from '../../market/buildCandles'
import { findMarket, roundPrice } from '../engine/markets'
import type { Perps } from '../Perps'
import { listTrades } from './listTrades'

type Candle = CandleSnapshotResponse[number]

/**
 * Case matters: m is minutes and M is months, and buildCandles gets the larger units in capitals.
 */
const units: Record<string, string> = { m: 'm', h: 'H', d: 'D', w: 'W', M: 'M' }
const seconds: Record<string, number> = { m: 60, h: 3600, d: 86_400, w: 7 * 86_400 }

/**
 * Takes seconds and gives the last millisecond of the candle: 1h from 0 ends at 3599999. Months
 * differ in length, so they go by the calendar, where Date.UTC carries a month past December into
 * the next year.
 */
const findEnd = (start: number, interval: string): number => {
  const unit = interval.slice(-1)
  const count = Number(interval.slice(0, -1))
  const date = new Date(start * 1000)
  const end =
    unit === 'M'
      ? Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + count)
      : (start + count * (seconds[unit] ?? 0)) * 1000
  return end - 1
}

/** Times are in milliseconds. */
export function describeCandles(
  perps: Pick<Perps, 'books' | 'histories' | 'now'>,
  {
    coin,
    interval,
    startTime,
    endTime,
  }: { coin: string; interval: Candle['i']; startTime: number; endTime?: number | null },
): Candle[] {
  const write = (price: string) => roundPrice(findMarket(coin), new BigNumber(price)).toFixed()
  const trades = listTrades(perps, coin)
  const candles = buildCandles({
    trades,
    interval: `${interval.slice(0, -1)}${units[interval.slice(-1)]}`,
    from: startTime / 1000,
    to: (endTime ?? perps.now()) / 1000,
    dollar: new BigNumber(1),
  })
  return candles.map(({ t, o, h, l, c, v }) => {
    const end = findEnd(t, interval)
    // Here t and time are in seconds but end is in milliseconds.
    const count = trades.filter(({ time }) => time >= t && time * 1000 <= end).length
    return {
      t: t * 1000,
      T: end,
      s: coin,
      i: interval,
      o: write(o),
      h: write(h),
      l: write(l),
      c: write(c),
      v,
      n: count,
    }
  })
}
