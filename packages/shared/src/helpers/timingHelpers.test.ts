/*
 * Checks that `runAfter` counts time asleep as well as awake, for a span of 600 seconds.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { runAfter } from './timingHelpers'

afterEach(() => {
  vi.useRealTimers()
})

it.each([
  ['awake', 0, 600],
  ['asleep most of the time', 599, 1],
  ['asleep for far longer', 86_400, 1],
  ['the clock was set back', -3600, 600],
])('ends when its time has passed: %s', (_case, sleptSeconds, awakeSeconds) => {
  vi.useFakeTimers()
  const [run, ended] = [vi.fn(), vi.fn()]
  runAfter(600_000, run)
  // Ended at once, so it must never run.
  runAfter(600_000, ended)()
  // Timers stand still meanwhile.
  vi.setSystemTime(Date.now() + sleptSeconds * 1000)
  // One millisecond early nothing may have run. After a long sleep, the look made each second
  // notices the end, hence 1 second awake.
  vi.advanceTimersByTime(awakeSeconds * 1000 - 1)
  expect(run).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(run).toHaveBeenCalledOnce()
  expect(ended).not.toHaveBeenCalled()
})
