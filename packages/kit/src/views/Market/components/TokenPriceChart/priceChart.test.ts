/*
 * Checks two pure steps behind the price chart: choosing an exchange pair, and folding a received
 * history into the points to draw. The second test starts with a long history, then uses a short
 * one as the current state for the cases that follow.
 */
import { expect, it } from 'vitest'
import type { MarketChartPoint } from '@shared/types/marketCoin'
import { findExchangePair } from './findExchangePair'
import { firstPoints, foldPoints, POINT_LIMITS } from './useChartThrottledPoints'

const ticker = (identifier: string, target = 'USDT', name = '') => ({
  base: 'BTC',
  target,
  market: { identifier, name },
})

it('finds the exchange whose chart stands for a coin', () => {
  const coinGeckoId = 'bitcoin'
  const pair = { baseToken: 'BTC', targetToken: 'USDT' }
  const find = (...tickers: ReturnType<typeof ticker>[]) => findExchangePair({ coinGeckoId, tickers })
  // EUR isn't an accepted target, so okx is passed over and the second ticker counts.
  expect(find(ticker('okx', 'EUR'), ticker('gate'))).toEqual({ ...pair, identifier: 'GATEIO' })
  expect(find(ticker('other', 'USDT', 'KraKen'), ticker('okx'))).toEqual({ ...pair, identifier: 'kraken' })
  expect(find(ticker('other', 'USD', 'Elsewhere'))).toBeUndefined()
  const tickers = [ticker('okx')]
  expect(findExchangePair({ coinGeckoId: 'tether', tickers })?.identifier).toBe('COINBASE')
  expect(findExchangePair({ coinGeckoId: 'tether' })).toBeUndefined()
  const preset = { identifier: 'X', baseToken: 'A', targetToken: 'B' }
  // The preset wins although tether has a fixed pair and a ticker is there.
  expect(findExchangePair({ coinGeckoId: 'tether', tickers, tvPlatform: preset })).toEqual(preset)
})

it('draws few points of a long history, with its highest and lowest', () => {
  const history = Array.from({ length: 1000 }, (_, at): MarketChartPoint => [
    at * 60,
    100 + Math.sin(at / 50),
  ])
  // The wave stays between 99 and 101. On the 200 even places these two would fall at about 66.3
  // and 154.8, so they survive only because the extremes are put in.
  history[333] = [333 * 60, 250]
  history[777] = [777 * 60, 3]
  const { points, nativePoints } = foldPoints(firstPoints, history)
  expect(nativePoints).toHaveLength(1000)
  expect(points).toHaveLength(POINT_LIMITS)
  const prices = points.map(({ y }) => y)
  expect([Math.min(...prices), Math.max(...prices)]).toEqual([3, 250])
  expect([points[0].x, points[POINT_LIMITS - 1].x]).toEqual([0, 999 * 60])
  // An extreme replaces a neighbour and brings its own time, which must not break the rising
  // order.
  expect(points.every(({ x }, at) => at === 0 || x > points[at - 1].x)).toBe(true)

  const current = foldPoints(firstPoints, history.slice(0, 200))
  // 200 points are just within the limit, so one array serves as both sets.
  expect(current.points).toBe(current.nativePoints)
  // The longer history begins with the same point, so the current sets are kept.
  expect(foldPoints(current, history)).toBe(current)
  expect(foldPoints(current, [])).toBe(current)
  // A single point is repeated to make a flat line.
  expect(foldPoints(current, [[5, 7]]).points).toEqual(Array.from({ length: 10 }, () => ({ x: 5, y: 7 })))
  const worthless: MarketChartPoint[] = [
    [1, 0],
    [2, 0],
  ]
  // Prices of 0 are filtered out, which leaves nothing to draw.
  expect(foldPoints(current, worthless).points).toEqual([])
})
