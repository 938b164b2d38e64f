/*
 * Tries offsets from now against a limit of 1000 ms, which is itself excluded: -900 is recent,
 * -1000 isn't.
 */
import { expect, it } from 'vitest'
import { checkIsRecent } from './checkIsRecent'

it.each([
  ['never', undefined, false],
  ['just now', 0, true],
  ['a moment ago', -900, true],
  ['too long ago', -1000, false],
  ['a moment ahead', 900, false],
  ['a year ahead', 3e10, false],
])('counts what happened %s', (_case, offset, isRecent) => {
  expect(checkIsRecent(offset === undefined ? undefined : Date.now() + offset, 1000)).toBe(isRecent)
})
