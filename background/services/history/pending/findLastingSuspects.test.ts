/*
 * Drives findLastingSuspects with a fake clock and one suspects map kept across looks, as its
 * callers do.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createHistoryTx } from '@chains/testing/testRecords'
import { findLastingSuspects, type Suspects } from './findLastingSuspects'

afterEach(() => vi.useRealTimers())

it('takes for wrong what looked so at every look, whatever other accounts are looked at between', () => {
  vi.useFakeTimers()
  const [mine, others] = ['mine', 'others'].map((id) => ({ ...createHistoryTx(), id }))
  const suspects: Suspects = new Map()
  const look = (tx: typeof mine, isSuspect: boolean) =>
    findLastingSuspects({ txs: [tx], suspectTxs: isSuspect ? [tx] : [], suspects }).length
  // The look at the other account comes between on purpose: it must not clear the start time of
  // this one.
  const lookAfterMinutes = (minutes: number, isSuspect = true) => {
    vi.advanceTimersByTime(minutes * 60_000)
    look(others, false)
    return look(mine, isSuspect)
  }
  // Doubt starts at minute 0, is too young at 4, and at 5 just reaches the limit, which is
  // inclusive.
  expect([lookAfterMinutes(0), lookAfterMinutes(4), lookAfterMinutes(1)]).toEqual([0, 0, 1])
  // Once it looked right, the doubt begins anew.
  expect([lookAfterMinutes(1, false), lookAfterMinutes(1), lookAfterMinutes(4)]).toEqual([0, 0, 0])
})
