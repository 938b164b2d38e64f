import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { debounce, type DebounceOptions } from './debounce'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test.each<[DebounceOptions, string[]]>([
  [{}, ['c', 'd']],
  [{ leading: true }, ['a', 'c', 'd']],
  [{ leading: true, trailing: false }, ['a', 'd']],
])('a row of calls runs as asked: %o', (options, expected) => {
  const ran: string[] = []
  const call = debounce((name: string) => ran.push(name), 100, options)
  for (const name of ['a', 'b', 'c']) {
    call(name)
    vi.advanceTimersByTime(99)
  }
  vi.advanceTimersByTime(1)
  call('d')
  vi.advanceTimersByTime(100)
  expect(ran).toEqual(expected)
})

test('what waits can be dropped', () => {
  const run = vi.fn()
  const call = debounce(run, 100)
  call()
  call.cancel()
  vi.advanceTimersByTime(100)
  expect(run).not.toHaveBeenCalled()
})
