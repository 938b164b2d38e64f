/*
 * Checks that digits compare by value and case doesn't matter: 2 comes before 10 in names too.
 */
import { expect, it } from 'vitest'
import { compareNaturally } from './compareNaturally'

it.each([
  [
    ['hd-10', 'HD-2', 'hd-1'],
    ['hd-1', 'HD-2', 'hd-10'],
  ],
  [
    [1.5, 10, 1.25, -1],
    [-1, 1.25, 1.5, 10],
  ],
])('sorts %j', (values: (string | number)[], sorted) => {
  expect(values.toSorted(compareNaturally)).toEqual(sorted)
})
