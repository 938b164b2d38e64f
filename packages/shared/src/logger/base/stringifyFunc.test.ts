import { KelvraLocalError } from '@shared/errors'
import { expect, test } from 'vitest'
import { stringifyFunc } from './stringifyFunc'

test('errors become plain and lose their stack, long texts are cut', () => {
  const error = new KelvraLocalError('no wallet')
  const [plain, [nested], record]: unknown[][] = JSON.parse(stringifyFunc(error, [error], { b: 1, a: 2 }))
  expect(plain).toMatchObject({ className: 'KelvraLocalError', message: 'no wallet' })
  expect(plain).not.toHaveProperty('stack')
  expect(nested).toEqual(plain)
  expect(record).toEqual({ a: 2, b: 1 })

  // Four characters are the brackets and quotes around it.
  const longest = 'x'.repeat(2996)
  expect(stringifyFunc(longest)).toBe(`["${longest}"]`)
  expect(stringifyFunc(`${longest}x`)).toBe(`["${longest}x"...(auto-truncated)`)
})
