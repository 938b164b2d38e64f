/*
 * Pins how findStart steps back by months: from 31 March it lands on 28 February, not in early
 * March.
 */
import { expect, it } from 'vitest'
import { findStart } from './listRecords'

it.each([
  ['1month', [2026, 2, 31], [2026, 1, 28]],
  ['6months', [2026, 0, 15], [2025, 6, 15]],
])('%s before %j begins at %j', (range, [year, month, day], [startYear, startMonth, startDay]) => {
  const now = new Date(year, month, day, 12).getTime()
  expect(findStart(range, now)).toBe(new Date(startYear, startMonth, startDay, 12).getTime())
})
