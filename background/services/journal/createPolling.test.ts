/*
 * Fake timers show when the loop is waiting and when it has ended.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createPolling } from './createPolling'

afterEach(() => void vi.useRealTimers())

it('works only while there is something to do, and again when asked', async () => {
  vi.useFakeTimers()
  let left = 0
  const run = vi.fn(async () => void (left -= 1))
  const polling = createPolling({ checkIsNeeded: async () => left > 0, run, intervalMs: 15_000 })

  polling.start()
  await vi.advanceTimersByTimeAsync(0)
  expect(vi.getTimerCount()).toBe(0)

  left = 2
  polling.start()
  polling.start()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(run).toHaveBeenCalledTimes(1)
  // The second run takes left from 1 to 0, so the remaining 45 seconds bring no third one and no
  // timer stays behind.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(run).toHaveBeenCalledTimes(2)
  expect(vi.getTimerCount()).toBe(0)
})
