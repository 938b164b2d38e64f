import { expect, test } from 'vitest'
import { createRowSizes } from './createRowSizes'

test('rows begin where those before them end, whether these were measured or not', () => {
  const sizes = createRowSizes(100)
  sizes.setCount(5)
  expect(sizes.startOf(5)).toBe(500)

  // The first rows show how high rows are.
  sizes.measure([
    { row: 0, size: 10 },
    { row: 1, size: 30 },
  ])
  expect([0, 1, 2, 3, 5].map(sizes.startOf)).toEqual([0, 10, 40, 60, 100])

  sizes.measure([{ row: 3, size: 50 }])
  expect([3, 4, 5].map(sizes.startOf)).toEqual([60, 110, 130])
  expect(sizes.rowsWithin({ from: 12, to: 61 })).toEqual({ first: 1, end: 4 })
  expect(sizes.rowsWithin({ from: -500, to: 900 })).toEqual({ first: 0, end: 5 })

  sizes.setCount(7)
  expect(sizes.startOf(7)).toBe(170)
  sizes.setCount(2)
  expect(sizes.startOf(2)).toBe(40)
  sizes.setCount(0)
  expect(sizes.rowsWithin({ from: 0, to: 10 })).toEqual({ first: 0, end: 0 })
})
