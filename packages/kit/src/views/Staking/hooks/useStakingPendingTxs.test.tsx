/*
 * Runs the hook on fake timers against a faked background, where `pending` says how many payments
 * an account has. The count is lowered step by step to check what is shown, that polling goes on
 * and that `onRefresh` comes once, and then the account is switched.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useStakingPendingTxs } from './useStakingPendingTxs'

/** How many payments of each account are on their way. */
let pending: Record<string, number> = {}
let historyReads = 0

beforeEach(() => {
  vi.useFakeTimers()
  historyReads = 0
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) => {
    // In seconds: the hook multiplies it by 1000 and polls every 10,000 ms.
    if (name.endsWith('getFetchHistoryPollingInterval')) return 10
    if (name.endsWith('fetchAccountHistory')) historyReads += 1
    if (!name.endsWith('fetchLocalStakingHistory')) return undefined
    // The test looks only at how many there are, so empty objects will do.
    return Array.from({ length: pending[Object(query).accountId] ?? 0 }, () => ({}))
  })
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * The async form also lets promises settle between timers, which each polling round needs.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

it('follows payments until the last has ended, and tells so once', async () => {
  pending = { me: 2 }
  const onRefresh = vi.fn()
  const { result, rerender } = renderHook(
    (accountId) => useStakingPendingTxs({ accountId, networkId: 'evm--1', stakeTag: 'lending', onRefresh }),
    { initialProps: 'me' },
  )
  await pass(0)
  expect(result.current.pendingCount).toBe(2)
  const reads = historyReads
  pending = { me: 1 }
  await pass(30_000)
  expect([result.current.pendingCount, onRefresh.mock.calls.length]).toEqual([1, 0])
  // 30 seconds at an interval of 10 leave room for about three reads; asking for two keeps the
  // test independent of when exactly polling starts.
  expect(historyReads - reads).toBeGreaterThanOrEqual(2)
  pending = { me: 0 }
  await pass(10_000)
  expect([result.current.pendingCount, onRefresh.mock.calls.length]).toEqual([0, 1])

  pending = { me: 3, other: 0 }
  await act(() => result.current.refreshPending())
  expect(result.current.pendingCount).toBe(3)
  rerender('other')
  // No time has passed since the switch: the old result still carries the old key and so counts
  // for nothing.
  expect(result.current.pendingCount).toBe(0)
  await pass(60_000)
  // Falling from 3 to 0 by a change of account isn't the end of a payment, so the earlier call
  // stays the only one.
  expect(onRefresh).toHaveBeenCalledOnce()
})
