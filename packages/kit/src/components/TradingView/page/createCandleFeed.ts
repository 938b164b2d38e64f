import type { KLineData } from 'klinecharts'
import type { MarketCandle } from '@shared/types/marketToken'
import type { CandleRequest } from './chartMessages'
import { readCandles } from './readCandles'
import type { Resolution } from './resolutions'

const candlesPerRequest = 1000
/** Each looks back twice as far as the one before it. Then the token has no older trades. */
const mostEmptyAnswers = 4
/** Older ones aren't answered. */
const longestPast = 5 * 365 * 86_400

/** In seconds, since when there are all. */
export type NewestMinutes = { from: number; points: readonly MarketCandle[] }

/** Gets candles from the app, which says nothing when it fails: what has no answer is asked for again. */
export const createCandleFeed = ({
  request,
  retryMs = 10_000,
}: {
  request: (query: CandleRequest) => void
  retryMs?: number
}) => {
  const waiting = new Map<string, { resolve: (points: readonly MarketCandle[]) => void; stop: () => void }>()
  const keyOf = ({ resolution, from, to }: CandleRequest) => [resolution, from, to].join(' ')

  const ask = (query: CandleRequest) =>
    new Promise<readonly MarketCandle[]>((resolve) => {
      const retry = setInterval(() => request(query), retryMs)
      waiting.set(keyOf(query), { resolve, stop: () => clearInterval(retry) })
      request(query)
    })

  return {
    hear: (query: CandleRequest, points: readonly MarketCandle[]): void => {
      const key = keyOf(query)
      const asked = waiting.get(key)
      if (!asked) return
      waiting.delete(key)
      asked.stop()
      asked.resolve(points)
    },
    /** Nobody waits any more for what was asked for. */
    drop: (): void => {
      for (const { stop } of waiting.values()) stop()
      waiting.clear()
    },
    /** The newest ones: only they may still gain trades. */
    readMinutes: async (now: number): Promise<NewestMinutes> => {
      const from = now - (now % 60) - 300
      return { from, points: await ask({ resolution: '1m', from, to: now }) }
    },
    /** Candles that began before a time, in seconds. Times without trades have none. */
    readBefore: async (
      { interval, seconds }: Resolution,
      end: number,
    ): Promise<{ candles: KLineData[]; hasMore: boolean }> => {
      const oldest = Math.floor(Date.now() / 1000) - longestPast
      let to = end
      for (let count = 0; count < mostEmptyAnswers && to > oldest; count += 1) {
        const from = Math.max(to - candlesPerRequest * 2 ** count * seconds, oldest)
        const points = await ask({ resolution: interval, from, to })
        const candles = readCandles(points.filter(({ t }) => t < end))
        if (candles.length > 0) return { candles, hasMore: from > oldest }
        to = from
      }
      return { candles: [], hasMore: false }
    },
  }
}
