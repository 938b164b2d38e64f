import type { KLineData } from 'klinecharts'
import type { MarketCandle } from '@shared/types/marketToken'

export const readCandle = ({ t, o, h, l, c, v }: MarketCandle): KLineData => ({
  timestamp: t * 1000,
  open: Number(o),
  high: Number(h),
  low: Number(l),
  close: Number(c),
  volume: Number(v),
})

/** The oldest first, and each time once: an answer is put together from several that touch each other. */
export const readCandles = (points: readonly MarketCandle[]): KLineData[] => {
  const byTime = new Map(points.map((point) => [point.t, point]))
  return [...byTime.values()].toSorted((a, b) => a.t - b.t).map(readCandle)
}
