import type { KLineData } from 'klinecharts'
import type { MarketCandle } from '@shared/types/marketToken'
import type { NewestMinutes } from './createCandleFeed'
import { readCandle } from './readCandles'
import { startOfCandle, type Resolution } from './resolutions'

/**
 * Folds the newest minutes into candles of the width that is shown. A minute comes again with each further trade in it,
 * so only what it has gained is added to the volume.
 */
export const createLiveCandle = ({
  resolution,
  last,
  newest = { from: 0, points: [] },
}: {
  resolution: Resolution
  last?: KLineData
  /** What is in the last candle already. */
  newest?: NewestMinutes
}) => {
  let candle = last
  const counted = new Map(newest.points.map(({ t, v }) => [t, Number(v)]))

  const fold = (minute: KLineData, time: number): KLineData | undefined => {
    const { high, low, close, volume = 0 } = minute
    // The first ones that come by themselves may be hours old, and are in the candle, too.
    const before = counted.get(time) ?? (time < newest.from ? volume : 0)
    counted.set(time, volume)
    const timestamp = startOfCandle(resolution, time) * 1000
    if (!candle || timestamp > candle.timestamp) return { ...minute, timestamp }
    if (timestamp < candle.timestamp) return undefined
    return {
      ...candle,
      high: Math.max(candle.high, high),
      low: Math.min(candle.low, low),
      close,
      volume: (candle.volume ?? 0) + Math.max(volume - before, 0),
    }
  }

  /** What changed, the oldest first. */
  return (minutes: readonly MarketCandle[]): KLineData[] =>
    minutes
      .toSorted((a, b) => a.t - b.t)
      .flatMap((minute) => {
        const next = fold(readCandle(minute), minute.t)
        if (!next) return []
        candle = next
        return [next]
      })
}
