/*
 * Checks the order in which waiting tasks get a permit, and that permits come back exactly once.
 */
import { expect, it } from 'vitest'
import { Semaphore } from './Semaphore'
import { wait } from './timingHelpers'

// With two permits, `c` starts when `a` ends at about 10 ms, before `b` ends at 30.
it.each([
  [1, ['a', '/a', 'b', '/b', 'c', '/c']],
  [2, ['a', 'b', '/a', 'c', '/b', '/c']],
])('runs %i at a time, in the order of asking', async (permits, expected) => {
  const semaphore = new Semaphore(permits)
  const seen: string[] = []
  const run = (name: string, ms: number) =>
    semaphore.runExclusive(async () => {
      seen.push(name)
      await wait(ms)
      seen.push(`/${name}`)
    })
  await Promise.all([run('a', 10), run('b', 30), run('c', 60)])
  expect(seen).toEqual(expected)
})

it('is free again after a failure, and a release counts once', async () => {
  const semaphore = new Semaphore()
  await expect(semaphore.runExclusive(() => Promise.reject(new Error('failed')))).rejects.toThrow('failed')
  const release = await semaphore.acquire()
  expect(semaphore.isLocked()).toBe(true)
  release()
  // If this counted too, two permits would be free and the next `acquire` would leave one.
  release()
  await semaphore.acquire()
  expect(semaphore.isLocked()).toBe(true)
})
