/*
 * Checks `memoize` by how often its task runs, with a fake clock that moves only when a test moves
 * it. Each test wraps a fresh mock, and the counts tell an answer that was kept from one that was
 * made again.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { forgetAgingResults, memoize } from './memoize'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

// `left` collects what was disposed of. The second `{ a: 1, b: 2 }` makes `{ a: 2 }` the least
// recently used, so it leaves when `{ a: 3 }` comes as the third.
it('answers equal calls once, until the answer is too old or too many came after', async () => {
  const left: string[] = []
  const run = vi.fn((query: { a: number; b?: number }) => JSON.stringify(query))
  const answer = memoize(run, { maxAge: 1000, max: 2, dispose: (result) => left.push(result) })

  expect(answer({ a: 1, b: 2 })).toBe(answer({ b: 2, a: 1 }))
  answer({ a: 2 })
  answer({ a: 1, b: 2 })
  answer({ a: 3 })
  // Disposal runs in a microtask, so `left` would still be empty without this turn.
  await Promise.resolve()
  expect([run.mock.calls.length, left]).toEqual([3, ['{"a":2}']])

  // An age of exactly 1000 is too old already: fourth run. A clock set back gives a negative age:
  // fifth. `delete` and `clear` bring the sixth and seventh.
  vi.advanceTimersByTime(1000)
  answer({ a: 3 })
  vi.setSystemTime(Date.now() - 60_000)
  answer({ a: 3 })
  answer.delete({ a: 3 })
  answer({ a: 3 })
  answer.clear()
  answer({ a: 3 })
  expect(run).toHaveBeenCalledTimes(7)
})

it('shares a pending promise and keeps no failure', async () => {
  const run = vi
    .fn<() => Promise<string>>()
    .mockRejectedValueOnce(new Error('once'))
    .mockResolvedValue('done')
  const answer = memoize(run)
  const both = [answer(), answer()]
  for (const one of both) await expect(one).rejects.toThrow('once')
  // The length is read after the await, so the second run is counted.
  expect([await answer(), run.mock.calls.length]).toEqual(['done', 2])
})

it('joins no call that has run for too long', async () => {
  const run = vi.fn(() => new Promise<string>(() => undefined))
  const answer = memoize(run, { maxWait: 1000 })
  void answer()
  vi.advanceTimersByTime(999)
  void answer()
  expect(run).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1)
  run.mockResolvedValueOnce('done')
  await answer()
  // `maxWait` limits only pending calls. This one has been answered and has no `maxAge`, so it
  // stays.
  vi.advanceTimersByTime(60_000)
  expect([await answer(), run.mock.calls.length]).toEqual(['done', 2])
})

// The clock stands still here, so only the new era can end the result with a `maxAge`.
it('forgets at once what ages, and nothing else', () => {
  const run = vi.fn<(what: string) => string>((what) => what)
  const [aging, lasting] = [memoize(run, { maxAge: 1000 }), memoize(run)]
  const askBoth = () => [aging('server'), lasting('client')]
  askBoth()
  forgetAgingResults()
  askBoth()
  expect(run.mock.calls.flat()).toEqual(['server', 'client', 'server'])
})
