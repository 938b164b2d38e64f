import { expect, it } from 'vitest'
import { KelvraLocalError } from '@shared/errors'
import { isSerializable } from './isSerializable'

const withFunction = Object.assign(new KelvraLocalError('failed'), { retry: () => undefined })
const shared = { id: 1 }

it.each([
  [true, undefined],
  [true, Number.NaN],
  [true, []],
  [true, { list: [null, 'text', { deep: true }], first: shared, second: shared }],
  [true, withFunction],
  [false, { date: new Date() }],
  [false, [1n]],
  [false, new Map()],
  [false, Uint8Array.of(1)],
  [false, { call: () => undefined }],
])('%s for %o', (expected, value) => {
  expect(isSerializable(value)).toBe(expected)
})

it('is false for a value that contains itself', () => {
  const value: Record<string, unknown> = {}
  value.self = [value]
  expect(isSerializable(value)).toBe(false)
})
