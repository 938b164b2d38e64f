/*
 * Runs the date writer, the slicing, the message handler and the live update hook against a
 * background whose answers the tests choose. Calls are caught at `callBackground`, so the code
 * between a hook and that point is the real one. What a chart would receive is collected in an
 * array, while the log files and the token detail's state are read back to see the other effects.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { JsBridgeRequest } from '@bridge/messages'
import { JotaiContextRootProviders } from '@kit/states/jotai/JotaiContextRootProviders'
import {
  MarketWatchListProviderMirrorV2,
  useTokenDetailActions,
  useTokenDetailAtom,
} from '@kit/states/jotai/contexts/marketV2'
import { platform } from '@platform/index'
import { fileLogger } from '@shared/logger/fileLogger'
import type { MarketCandle, MarketKLineData, MarketTokenDetail } from '@shared/types/marketToken'
import type { ChartHandle } from './ChartFrame'
import { fetchTradingViewV2DataWithSlicing } from './fetchTradingViewV2Data'
import { createDateWriter } from './page/createDateWriter'
import { sliceRequest } from './sliceRequest'
import { useAutoKLineUpdate } from './useAutoKLineUpdate'
import { useTradingViewMessageHandler } from './useTradingViewMessageHandler'

const networkId = 'evm--1'
const [tokenAddress, otherAddress] = ['0x11', '0x22']
/**
 * One price serves as open, high, low and close, so candles differ by time and price alone.
 */
const candle = (t: number, c = '1'): MarketCandle => ({ t, o: c, h: c, l: c, c, v: '1' })
const answer = (...points: MarketCandle[]): MarketKLineData => ({ points, total: points.length })

// Unmounting comes first, so that a hook clears its interval while the fake clock that made it is
// still in place.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** The background, as far as a chart asks it. */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
/**
 * Matches the end of the key, and passes other calls on to `ask`, which was bound before the spy
 * took the method's place.
 */
const answerBackground = (answers: Record<string, () => Promise<unknown>>) =>
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    const name = Object.keys(answers).find((method) => key.endsWith(method))
    return name ? answers[name]() : ask(key, ...args)
  })

const readLog = async () => {
  await fileLogger.getLogFilePath('log')
  const files = await platform.files.list(`${platform.files.cacheFolder}/logs`)
  return (await Promise.all(files.map(({ path }) => platform.files.readText(path)))).join('')
}

/**
 * Each call makes a new `current`, which the handler tells from an earlier one by identity.
 */
const createView = () => {
  const posted: object[] = []
  const webRef = {
    current: { sendMessageViaInjectedScript: (data) => void posted.push(data) } as ChartHandle,
  }
  return { posted, webRef }
}

it('writes days as the language does, in the digits of the prices beside them', () => {
  const timeZone = 'UTC'
  const dateTimeFormat = new Intl.DateTimeFormat('en', { timeStyle: 'short', hourCycle: 'h23', timeZone })
  // Months count from 0, so 2 is March.
  const timestamp = Date.UTC(2026, 2, 4, 9, 5)
  const texts = ['en', 'de', 'bn'].map((locale) =>
    createDateWriter({ locale, timeZone })({
      dateTimeFormat,
      timestamp,
      template: 'MM-DD HH:mm',
      type: 'xAxis',
    }),
  )
  expect(texts).toEqual(['Mar 4 09:05', '4. März 09:05', '4 মার্চ 09:05'])
})

it('cuts long ranges into requests that the server answers', () => {
  const day = 86_400
  const native = sliceRequest('1m', 0, day, { isNativeToken: true })
  // A day has 1440 minutes: at 200 a slice that makes 8, each 10,800 seconds wide. The limit of
  // 2000 for other tokens leaves it whole.
  expect(native).toHaveLength(8)
  expect(native[1]).toEqual({ from: 10_800, to: 21_600, interval: '1m' })
  expect(sliceRequest('1m', 0, day)).toHaveLength(1)
  expect(sliceRequest('1m', 0, 7 * day + 5).at(-1)).toEqual({ from: 504_000, to: 604_805, interval: '1m' })
  // Ten years shrink to the newest five, and their 1825 daily candles fit into one request.
  expect(sliceRequest('1D', 0, 3650 * day)).toEqual([{ from: 1825 * day, to: 3650 * day, interval: '1D' }])
  // An unknown unit and a missing count don't match the pattern; `0m` does, but its count of 0 is
  // refused as well.
  for (const interval of ['5x', 'H', '0m']) {
    expect(() => sliceRequest(interval, 0, day)).toThrow(`Invalid interval format: ${interval}`)
  }
})

it('puts the answers of a range together, or gives nothing when one is missing', async () => {
  const fetch = vi.fn<() => Promise<MarketKLineData>>()
  answerBackground({ fetchMarketTokenKline: fetch })
  // At 200 candles a slice, 24,000 seconds of `1m` make two requests, one for each answer queued
  // below.
  const request = { tokenAddress: '', networkId, interval: '1m', timeFrom: 0, timeTo: 24_000 }
  const first = answer(candle(1))
  fetch.mockResolvedValueOnce(first).mockResolvedValueOnce(answer(candle(2), candle(3)))
  expect(await fetchTradingViewV2DataWithSlicing(request)).toEqual(answer(candle(1), candle(2), candle(3)))
  // Joining must not write into the first answer, which is handed out again below.
  expect(first.total).toBe(1)
  fetch.mockResolvedValueOnce(first).mockRejectedValueOnce(new Error('offline'))
  expect(await fetchTradingViewV2DataWithSlicing(request)).toBeNull()
})

it('answers the chart that asked, and notes down what was chosen', async () => {
  const { posted, webRef } = createView()
  const counts: number[] = []
  const { result } = renderHook(() =>
    useTradingViewMessageHandler({
      tokenAddress,
      networkId,
      webRef,
      onPanesCountChange: (count) => counts.push(count),
    }),
  )
  const send = (name: string, data: object, scope = '$private') =>
    result.current.customReceiveHandler({
      data: { scope, method: `tradingview_${name}`, data },
    } as JsBridgeRequest)

  // Lets the test decide when a pending answer arrives.
  let settle = (_data: MarketKLineData) => {}
  const fetch = vi.fn(
    () =>
      new Promise<MarketKLineData>((resolve) => {
        settle = resolve
      }),
  )
  answerBackground({ fetchMarketTokenKline: fetch })
  const query = { method: 'tradingview_getKLineData', resolution: '1H', from: 1, to: 9 }
  const asked = send('getKLineData', query)
  // Nothing is awaited before this, so the fetch must have begun by the time `send` returns: until
  // then `settle` is the empty function.
  settle(answer(candle(5)))
  await asked
  const payload = { type: 'history', kLineData: answer(candle(5)), requestData: query }
  expect(posted).toEqual([{ type: 'kLineData', payload }])

  const late = send('getKLineData', query)
  // The view is swapped while the answer is on its way. The new one didn't ask, so nothing more
  // may be posted.
  webRef.current = createView().webRef.current
  settle(answer(candle(6)))
  await late
  expect(posted).toHaveLength(1)
  // A missing end and a foreign scope both stop before the fetch, which leaves its count at 2.
  await send('getKLineData', { ...query, to: undefined })
  await send('getKLineData', query, 'ethereum')
  expect(fetch).toHaveBeenCalledTimes(2)

  // Two panes give 2 and a chart without panes gives 0. A layout without charts and broken JSON
  // report nothing, hence two counts for four layouts.
  for (const layout of ['{"charts":[{"panes":[1,2]}]}', '{"charts":[]}', '{"charts":[{}]}', '{']) {
    await send('layoutUpdate', { layout })
  }
  expect(counts).toEqual([2, 0])

  // `Volume` is not among the known choices, and `toString` is only inherited by the table, so
  // neither may be noted. They are sent first: once the later two are in the log, these would have
  // had their turn.
  await send('analytics_priceMC', { TVPriceMCSelect: 'Volume' })
  await send('analytics_toString', { studyName: 'Odd' })
  await send('analytics_studyCreated', { studyName: 'MACD' })
  await send('analytics_priceMC', { TVPriceMCSelect: 'MC' })
  await vi.waitFor(async () => expect(await readLog()).toMatch(/"MACD"[^]*"MC"/))
  expect(await readLog()).not.toMatch(/"Volume"|"Odd"/)
})

it('asks for new candles only while none come, and never prices one token by another', async () => {
  // `setTimeout` stays real, so the catch-up that the hook starts with it needs no push of the
  // clock.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] })
  const { posted, webRef } = createView()
  const getDataCount = vi.fn(async () => 0)
  // The newest comes first here: only after sorting is `7`, the close at 120, the last price.
  const fetchMarketTokenKline = vi.fn(async () => answer(candle(120, '7'), candle(60, '6')))
  answerBackground({ getDataCount, fetchMarketTokenKline, clearDataCount: async () => undefined })
  const wrapper = ({ children }: { children: ReactNode }) => (
    <>
      <JotaiContextRootProviders />
      <MarketWatchListProviderMirrorV2>{children}</MarketWatchListProviderMirrorV2>
    </>
  )
  const { result, rerender } = renderHook(
    ({ enabled }) => {
      useAutoKLineUpdate({ tokenAddress, networkId, webRef, enabled })
      return { actions: useTokenDetailActions().current, price: useTokenDetailAtom()[0]?.price }
    },
    { wrapper, initialProps: { enabled: true } },
  )
  const show = (address: string) =>
    act(async () => {
      result.current.actions.setTokenDetail({ networkId, address, price: '1' } as MarketTokenDetail)
    })
  // As long as the hook's default interval, so each pass gives it one turn.
  const pass = () => act(() => vi.advanceTimersByTimeAsync(5000))

  await show(otherAddress)
  await pass()
  await vi.waitFor(() => expect(posted).toHaveLength(1))
  // The chart got its candles, but the detail belongs to the other address and keeps its price.
  expect(result.current.price).toBe('1')
  await show(tokenAddress)
  await pass()
  await vi.waitFor(() => expect(result.current.price).toBe('7'))
  // A count above 0 means that candles came by themselves, so the next turn asks for nothing.
  getDataCount.mockResolvedValue(3)
  await pass()
  expect(fetchMarketTokenKline).toHaveBeenCalledTimes(2)

  // After a rest, also for those that came meanwhile.
  const leftAt = Date.now() / 1000
  rerender({ enabled: false })
  // An hour is short enough to be caught up in minutes, so the request reaches back to 200 seconds
  // before the rest began.
  await act(() => vi.advanceTimersByTimeAsync(3_600_000))
  expect(fetchMarketTokenKline).toHaveBeenCalledTimes(2)
  rerender({ enabled: true })
  await vi.waitFor(() => expect(fetchMarketTokenKline).toHaveBeenCalledTimes(3))
  const [, request] = vi.mocked(backgroundApiProxy.callBackground).mock.lastCall ?? []
  expect(Object(request).timeFrom).toBeLessThan(leftAt)

  // Its minutes would be dozens of requests, and hold the chart.
  await vi.waitFor(() => expect(posted).toHaveLength(3))
  rerender({ enabled: false })
  await act(() => vi.advanceTimersByTimeAsync(7 * 86_400_000))
  rerender({ enabled: true })
  await vi.waitFor(() => expect(posted).toHaveLength(4))
  // Only the week's rest exceeds the three hours. Its one request covers just the last 200
  // seconds, and the flag tells the chart of the hole before them.
  expect(posted.map((update) => Object(update).payload.isAfterGap)).toEqual([false, false, false, true])
  expect(fetchMarketTokenKline).toHaveBeenCalledTimes(4)
})
