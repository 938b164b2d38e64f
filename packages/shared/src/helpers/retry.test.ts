/*
 * Checks when `retry` runs its task again, and which failure comes out at the end.
 */
import { expect, it, vi } from 'vitest'
import { retry } from './retry'

it('doubles its waits and throws the last failure', async () => {
  vi.useFakeTimers()
  try {
    const start = Date.now()
    const times: number[] = []
    const run = async () => {
      times.push(Date.now() - start)
      throw new Error(`failure ${times.length}`)
    }
    // The expectation is attached before the clock moves, or the rejection would come with nobody
    // handling it.
    const outcome = expect(retry({ run, retries: 3, firstWaitMs: 100 })).rejects.toThrow('failure 4')
    await vi.advanceTimersByTimeAsync(60_000)
    await outcome
    // Waits of 100, 200 and 400 between four attempts: the first one and three retries.
    expect(times).toEqual([0, 100, 300, 700])
  } finally {
    vi.useRealTimers()
  }
})

it('throws at once what is not worth another attempt', async () => {
  const run = vi.fn(() => Promise.reject(new Error('refused')))
  // The answer is a promise, which is truthy in itself: `retry` must await it to see `false`.
  await expect(retry({ run, retries: 5, firstWaitMs: 1, shouldRetry: async () => false })).rejects.toThrow(
    'refused',
  )
  expect(run).toHaveBeenCalledTimes(1)
})
