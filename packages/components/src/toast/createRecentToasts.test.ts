/*
 * Tests with a hand-set clock how long an id stays taken.
 */
import { expect, test } from 'vitest'
import { createRecentToasts } from './createRecentToasts'

test('a toast’s id is taken while it shows and a moment longer, or until it leaves', () => {
  let time = 0
  const recent = createRecentToasts({ now: () => time })
  const take = (at: number, duration = 5000) => {
    time = at
    return recent.take({ id: 'offline', duration })
  }
  // 5000 ms and 500 of slack: taken at 5499, free at 5500. Refused tries don't prolong it.
  expect([take(0), take(3000), take(5499), take(5500)]).toEqual([true, false, false, true])
  recent.release('offline')
  expect([take(5600, Infinity), take(1e9)]).toEqual([true, false])
})
