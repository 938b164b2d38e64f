import { act } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { configureNetInfo } from '@components/index'
import { appState } from '@kit/testing/appState'
import { renderPage } from '@kit/testing/renderPage'
import { platform } from '@platform/index'
import type { createMemoryReachability } from '@platform/memory/reachability'
import { useAskAgain } from './useAskAgain'

const reachability = platform.reachability as ReturnType<typeof createMemoryReachability>
const ask = vi.fn()
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000))

beforeEach(() => {
  vi.useFakeTimers()
  const reply = { status: 200, url: '', headers: {}, body: new Uint8Array() }
  vi.spyOn(platform.requests, 'send').mockResolvedValue(reply)
  configureNetInfo({
    reachabilityUrl: 'https://wallet.example/health',
    reachabilityLongTimeout: 60_000,
    reachabilityShortTimeout: 5000,
    reachabilityRequestTimeout: 10_000,
  })
})
afterEach(() => {
  vi.useRealTimers()
  ask.mockClear()
})

const show = async (answer: 'failed' | 'awaited') => {
  renderPage(() => {
    useAskAgain(ask, answer)
    return null
  })
  await pass(0)
}

test('what has failed is asked for soon, then now and then, and not while nobody looks', async () => {
  await show('failed')
  // Somebody has to be able to read it.
  await pass(2)
  expect(ask).not.toHaveBeenCalled()
  await pass(2)
  expect(ask).toHaveBeenCalledTimes(1)
  for (let quarter = 0; quarter < 4; quarter++) await pass(15)
  expect(ask).toHaveBeenCalledTimes(5)
  act(() => appState.change('background'))
  await pass(3600)
  expect(ask).toHaveBeenCalledTimes(5)
  act(() => appState.change('active'))
  await pass(1)
  expect(ask).toHaveBeenCalledTimes(6)
})

const loseConnection = async () => {
  act(() => reachability.setOnline(false))
  await pass(0.1)
  act(() => reachability.setOnline(true))
  await pass(0.1)
}
const leave = async () => {
  act(() => appState.change('background'))
  act(() => appState.change('active'))
}

test.each([
  ['connection', loseConnection],
  ['user', leave],
])('a question under way is left alone, unless the %s was gone', async (_name, interrupt) => {
  await show('awaited')
  await pass(60)
  expect(ask).not.toHaveBeenCalled()
  for (let time = 0; time < 10; time++) await interrupt()
  await pass(60)
  expect(ask).toHaveBeenCalledTimes(1)
})
