import { afterEach, expect, it, vi } from 'vitest'
import type { MarketCandle } from '@shared/types/marketToken'
import type { CandleRequest } from './chartMessages'
import { createCandleFeed } from './createCandleFeed'
import { createLiveCandle } from './createLiveCandle'
import { readCandles } from './readCandles'
import { resolutions, startOfCandle } from './resolutions'
import { writeNumber } from './writeNumber'

const candle = (t: number, price: number, v = 1): MarketCandle => ({
  t,
  o: String(price),
  h: String(price + 1),
  l: String(price - 1),
  c: String(price),
  v: String(v),
})
const [minute, , hour, , , week] = resolutions

afterEach(() => vi.useRealTimers())

it('asks again for what has no answer, and looks further back where nobody traded', async () => {
  vi.useFakeTimers({ now: 2_000_000_000_000 })
  const asked: CandleRequest[] = []
  const end = 2_000_000_001
  const feed = createCandleFeed({ request: (query) => asked.push(query) })
  const reading = feed.readBefore(minute, end)
  vi.advanceTimersByTime(10_000)
  expect(asked).toHaveLength(2)
  expect(asked[1]).toEqual(asked[0])

  feed.hear(asked[0], [])
  await vi.advanceTimersByTimeAsync(0)
  const further = asked[2]
  expect(further).toEqual({ resolution: '1m', from: asked[0].from - 120_000, to: asked[0].from })
  // Out of order, one twice, and one that is shown already.
  feed.hear(further, [candle(180, 3), candle(60, 1), candle(180, 3), candle(end, 9)])
  const { candles, hasMore } = await reading
  expect(candles.map(({ timestamp }) => timestamp)).toEqual([60_000, 180_000])
  expect(hasMore).toBe(true)
  vi.advanceTimersByTime(60_000)
  expect(asked).toHaveLength(3)

  const older = feed.readBefore(minute, 60)
  expect(await older).toEqual({ candles: [], hasMore: false })
})

it('folds live minutes into a wider candle, and counts each trade once', () => {
  const start = 1_800_000_000
  const [last] = readCandles([candle(start, 100, 10)])
  const newest = { from: start + 60, points: [candle(start + 120, 105, 4)] }
  const fold = createLiveCandle({ resolution: hour, last, newest })
  // In the candle already, until more is traded in that minute.
  const sentAgain = [candle(start + 120, 105, 4), candle(start, 100, 6)]
  expect(fold(sentAgain).at(-1)).toMatchObject({ high: 106, close: 105, volume: 10 })
  const next = fold([candle(start + 180, 90, 2), candle(start + 120, 105, 5)])
  expect(next.at(-1)).toEqual({
    timestamp: start * 1000,
    open: 100,
    high: 106,
    low: 89,
    close: 90,
    volume: 13,
  })
  expect(fold([candle(start + 180, 90, 2)]).at(-1)?.volume).toBe(13)
  expect(fold([candle(start + 3660, 91, 1)])).toMatchObject([
    { timestamp: (start + 3600) * 1000, open: 91, volume: 1 },
  ])
  expect(fold([candle(start + 180, 90, 3)])).toEqual([])
  const monday = Date.UTC(2026, 11, 21) / 1000
  expect(startOfCandle(week, monday + 6 * 86_400)).toBe(monday)
})

it('writes prices as the app does, however small', () => {
  const texts = ['1234567.5', '0.0001', '0.0000001234', '12.3K', '-1234', '0.00', '2500000000'].map(
    writeNumber,
  )
  expect(texts).toEqual(['1,234,567.5', '0.0001', '0.0₆1234', '12.3K', '-1,234', '0.00', '2.5B'])
})
