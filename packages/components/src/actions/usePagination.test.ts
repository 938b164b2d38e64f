/*
 * Checks the list of pages near the start, the middle and the end, joined to one string for
 * comparison.
 */
import { expect, test } from 'vitest'
import { listPages } from './usePagination'

test.each([
  [1, 10, 1, '1 2 3 4 5 DOTS 10'],
  [4, 10, 1, '1 DOTS 3 4 5 DOTS 10'],
  [10, 10, 1, '1 DOTS 6 7 8 9 10'],
  [1, 7, 1, '1 2 3 4 5 6 7'],
  [10, 20, 0, '1 DOTS 10 DOTS 20'],
  [10, 20, 2, '1 DOTS 8 9 10 11 12 DOTS 20'],
])('page %i of %i with %i beside it', (current, total, siblingCount, expected) => {
  expect(listPages({ current, total, siblingCount }).join(' ')).toBe(expected)
})
