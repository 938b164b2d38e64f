/*
 * Pins down which codes buildVerifyCode produces and with which message it refuses bad input.
 */
import { expect, it } from 'vitest'
import { buildVerifyCode } from './buildVerifyCode'

// Nothing is carried over: 7 + 5 gives 2 and 5 + 5 gives 0, hence 202020. An id without dashes
// counts as a whole.
it.each([
  ['room--123456', '000000', '123456'],
  ['a--b--757575', '555555', '202020'],
  ['123456', '111111', '234567'],
])('adds the digits of %s and %s, each on its own', (userId, randomNumber, code) => {
  expect(buildVerifyCode({ userId, randomNumber })).toBe(code)
})

// In the last row each 9 + 1 gives 0, so all six digits are equal.
it.each([
  [undefined, '123456', 'User part is required'],
  ['a--', '123456', 'User part is required'],
  ['a--12345', '123456', 'User part is incorrect'],
  ['a--123456', undefined, 'Random number is required'],
  ['a--123456', '1234567', 'Random number is incorrect'],
  ['a--999999', '111111', 'Verification code contains repeated digits, retry required'],
])('refuses %s with %s', (userId, randomNumber, message) => {
  expect(() => buildVerifyCode({ userId, randomNumber })).toThrow(message)
})
