/*
 * Checks that each read starts the ten minutes anew, and that removal takes every entry of a name.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { UploadedHomeScreenCache as cache } from './UploadedHomeScreenCache'

const minuteMs = 60_000

it('forgets the pictures ten minutes after their last use', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const names = () => cache.getCacheList('device').map(({ name }) => name)
  for (const name of ['a', 'b', 'a']) cache.saveCache('device', { id: name, name, resType: 'custom' })
  cache.removeCache('device', 'a')
  // 27 minutes pass in all, but never more than 9 between two reads.
  for (let used = 0; used < 3; used += 1) {
    vi.advanceTimersByTime(9 * minuteMs)
    expect(names()).toEqual(['b'])
  }
  vi.advanceTimersByTime(10 * minuteMs)
  expect(names()).toEqual([])
})
