/*
 * Takes three steps from unsorted, feeding each result into the next call, for each set of
 * disabled orders. With one order disabled the third step equals the first; with both, the column
 * stays unsorted.
 */
import { expect, test } from 'vitest'
import { getNextSortOrder } from './getNextSortOrder'

test.each([
  { disabled: [], cycle: ['desc', 'asc', undefined] },
  { disabled: ['desc'], cycle: ['asc', undefined, 'asc'] },
  { disabled: ['asc'], cycle: ['desc', undefined, 'desc'] },
  { disabled: ['asc', 'desc'], cycle: [undefined, undefined, undefined] },
] as const)('without $disabled a column goes through $cycle', ({ disabled, cycle }) => {
  const first = getNextSortOrder(undefined, disabled)
  const second = getNextSortOrder(first, disabled)
  expect([first, second, getNextSortOrder(second, disabled)]).toEqual(cycle)
})
