/*
 * Checks the exact text `stableStringify` gives, since callers such as `memoize` compare these
 * texts as keys.
 */
import { expect, it } from 'vitest'
import { stableStringify } from './stableStringify'

it.each([
  [{ b: 1, a: { d: [{ f: 1, e: 2 }], c: undefined } }, '{"a":{"d":[{"e":2,"f":1}]},"b":1}'],
  [[1n, new Date(0), null], '["1","1970-01-01T00:00:00.000Z",null]'],
  ['text', '"text"'],
  [undefined, ''],
])('writes %o', (value, text) => {
  expect(stableStringify(value)).toBe(text)
})

it('applies a replacer and indents', () => {
  const hideKeys = (key: string, value: unknown) => (key === 'key' ? '***' : value)
  // "id" stands before "key" because keys are sorted with a replacer, too.
  expect(stableStringify({ key: 'secret', id: 1 }, hideKeys, 2)).toBe('{\n  "id": 1,\n  "key": "***"\n}')
})

it('refuses a value that contains itself', () => {
  const value: Record<string, unknown> = { same: {} }
  // The same object twice side by side is no cycle. Only when it lies within itself does
  // `JSON.stringify` meet its copy again and throw.
  expect(() => stableStringify({ value, twice: value })).not.toThrow()
  value.self = value
  expect(() => stableStringify(value)).toThrow(TypeError)
})
