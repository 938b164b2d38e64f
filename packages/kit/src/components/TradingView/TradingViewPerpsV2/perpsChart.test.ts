/*
 * Tests the parts of the perpetual's chart that work without a frame or a network: the scale of
 * the axis, the follower of minutes, and the marks with their updates. Price, store and exchange
 * are plain functions here. The last test also runs the planned updates through the page's own
 * updateMarks, to see that both sides agree.
 */
import type { KLineData } from 'klinecharts'
import { afterEach, expect, it, vi } from 'vitest'
import type { MarketCandle } from '@shared/types/marketToken'
import type { TradeMark } from '../page/chartMessages'
import { markTrades, updateMarks } from '../page/markTrades'
import { createMinuteFollower } from './createMinuteFollower'
import { findPriceScale } from './findPriceScale'
import { planMarksUpdate } from './planMarksUpdate'

afterEach(() => vi.useRealTimers())

// A price wins over the stored 100. In the third case an empty string counts as no price: the
// first is read at once, then one every 200 ms, so 81.5 comes with the fifth poll, after 1000 ms.
it.each([
  { given: 'a price', prices: ['2500.5'], stored: 100, scale: 10, ms: 0, isKept: true },
  { given: 'only what is stored', prices: [], stored: 10_000, scale: 10_000, ms: 0 },
  {
    given: 'a price after a second',
    prices: ['', '', '', '', '', '81.5'],
    scale: 1000,
    ms: 1000,
    isKept: true,
  },
  { given: 'nothing', prices: [], scale: 100, ms: 3000 },
])('finds the scale of the axis with $given', async ({ prices, stored, scale, ms, isKept = false }) => {
  vi.useFakeTimers({ now: 0 })
  const left = [...prices]
  // Storing fails whenever it is tried, and the scale has to be found all the same.
  const store = vi.fn(async () => {
    throw new Error('The disk is full')
  })
  const finding = findPriceScale({
    getMidPrice: () => left.shift() || undefined,
    readStored: async () => stored,
    store,
  }).then((found) => ({ found, at: Date.now() }))
  // Longer than the 3 s that the search may wait, so it has ended in all four cases.
  await vi.advanceTimersByTimeAsync(4000)
  expect(await finding).toEqual({ found: scale, at: ms })
  expect(store.mock.calls).toEqual(isKept ? [[scale]] : [])
})

it('shows each minute whole, also those that nobody told', async () => {
  const minute = (t: number, v: number): MarketCandle => ({ t, o: '1', h: '1', l: '1', c: '1', v: String(v) })
  let exchange: MarketCandle[] = []
  let isOffline = false
  const shown: [number, string][][] = []
  // The 65 is rounded down to its minute, so the first read starts at 60.
  const { follow } = createMinuteFollower({
    since: 65,
    readMinutes: async (from) => {
      if (isOffline) throw new Error('offline')
      return exchange.filter(({ t }) => t >= from)
    },
    show: (minutes) => void shown.push(minutes.map(({ t, v }) => [t, v])),
  })
  exchange = [minute(60, 3), minute(120, 5)]
  // The answer had the second one's trades already.
  await Promise.all([follow(minute(120, 4)), follow(minute(120, 5)), follow(minute(120, 6))])
  // The first call reads 60 and 120 together, the second brings the volume of 5 that is shown
  // already, and only the third has more.
  expect(shown.splice(0)).toEqual([
    [
      [60, '3'],
      [120, '5'],
    ],
    [[120, '6']],
  ])
  // The failed read leaves the last minute at 120, so the next call reads from there and also
  // brings 180, which nobody told.
  isOffline = true
  await follow(minute(300, 1))
  isOffline = false
  exchange = [minute(120, 7), minute(180, 2), minute(300, 2)]
  await follow(minute(300, 2))
  expect(shown).toEqual([
    [
      [120, '7'],
      [180, '2'],
      [300, '2'],
    ],
  ])
})

it('marks the user’s own trades on the candles they belong to', () => {
  const mark = (id: number, time: number, side: TradeMark['side'] = 'buy') => ({ id: String(id), time, side })
  const [one, two, three, other] = [mark(1, 59), mark(2, 61), mark(3, 200, 'sell'), mark(4, 130, 'sell')]
  // The newest first: some more, none new, another account's, none.
  const steps = [[two, one], [three, two, one], [three, two, one], [other], []]
  // What the app takes the page to show; page below is what the updates really made of it.
  let shown: readonly TradeMark[] = []
  let page: readonly TradeMark[] = []
  const operations = steps.map((wanted) => {
    const update = planMarksUpdate(shown, wanted)
    shown = wanted
    if (update) page = updateMarks(page, update)
    expect(new Set(page)).toEqual(new Set(wanted))
    return update?.operation
  })
  expect(operations).toEqual(['incremental', 'incremental', undefined, 'replace', 'clear'])

  // The mark at 61 belongs to the candle at 60, 130 to the one at 120 and 200 to the one at 180;
  // 59 is before the first.
  const candles = [60, 120, 180].map((time) => ({ timestamp: time * 1000 }) as KLineData)
  expect(markTrades(candles, [three, two, one, other])).toEqual([
    { buy: true },
    { sell: true },
    { sell: true },
  ])
})
