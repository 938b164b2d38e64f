/*
 * Checks the conversions between amounts, chain units and hex in both directions. They have to be
 * exact, so the cases use numbers far beyond what a double can hold, and input that doesn't fit
 * must throw instead of being rounded.
 */
import { describe, expect, it } from 'vitest'
import { InvalidTransferValue, KelvraLocalError } from '@shared/errors'
import { chainValueHelpers } from './chainValueHelpers'
import { hexToDecimal } from './hexToDecimal'
import { numberToHex } from './numberToHex'
import { parseAmount } from './parseAmount'
import { readAmountText } from './readAmountText'
import { toDecimal } from './toDecimal'
import { writeAmount } from './writeAmount'

describe('amounts', () => {
  // A point may stand first or last, and zeros at the end don't count as decimals: "1.2300" fits
  // into 2 and gives 123.
  it.each([
    ['1.5', 18, 1_500_000_000_000_000_000n],
    ['0.000000000000000001', 18, 1n],
    ['123456789012345678901234567890.12', 2, 12345678901234567890123456789012n],
    ['.5', 1, 5n],
    ['5.', 0, 5n],
    ['1.2300', 2, 123n],
    ['0', 8, 0n],
  ])('reads %s with %i decimals', (amount, decimals, units) => {
    expect(parseAmount({ amount, decimals })).toBe(units)
  })

  // Signs, blanks, exponents and separators are all refused. The last case is a full-width digit,
  // which looks like a 1 but isn't the ASCII one.
  it.each(['', '.', ' 1', '-1', '+1', '1,5', '1.2.3', '1e3', '0x10', 'Infinity', '１'])(
    'refuses %j',
    (amount) => {
      expect(() => parseAmount({ amount, decimals: 8 })).toThrow(InvalidTransferValue)
    },
  )

  it('refuses decimals that the token lacks, instead of rounding', () => {
    expect(() => parseAmount({ amount: '0.015', decimals: 2 })).toThrow('More than 2 decimals: 0.015')
    expect(() => parseAmount({ amount: '1.9', decimals: 0 })).toThrow(InvalidTransferValue)
    // JSON.parse returns any, so an object without decimals passes the type check and has to be
    // caught at run time.
    const halfTold: { decimals: number } = JSON.parse('{}')
    expect(() => parseAmount({ amount: '5', ...halfTold })).toThrow(InvalidTransferValue)
  })

  it('refuses endless digits at once', () => {
    // Only the last character spoils the number, so a pattern that tries again from many places
    // would take far too long. The limit of one second catches that.
    const text = `${'1'.repeat(100_000)}x`
    const start = performance.now()
    expect(toDecimal(text).isNaN()).toBe(true)
    expect(readAmountText({ text })).toBeUndefined()
    expect(() => parseAmount({ amount: text, decimals: 0 })).toThrow(InvalidTransferValue)
    expect(performance.now() - start).toBeLessThan(1000)
    // The same reader still has to take a point at either end, a sign and an exponent.
    expect(['5.', '.5', '-1.5e-7', '+12'].map((number) => toDecimal(number).toFixed())).toEqual([
      '5',
      '0.5',
      '-0.00000015',
      '12',
    ])
  })

  it('writes units exactly and without exponent', () => {
    // As a plain number this would be written 1e-18.
    expect(writeAmount({ units: 1n, decimals: 18 })).toBe('0.000000000000000001')
    expect(writeAmount({ units: '-1500', decimals: 3 })).toBe('-1.5')
    expect(writeAmount({ units: 2n ** 256n - 1n, decimals: 0 })).toBe((2n ** 256n - 1n).toString())
    // Units are whole by definition, so a fraction of one is an error.
    expect(() => writeAmount({ units: '1.5', decimals: 3 })).toThrow(KelvraLocalError)
  })

  it('converts between coins and satoshis', () => {
    expect(chainValueHelpers.convertBtcToSats('0.00012345')).toBe('12345')
    expect(chainValueHelpers.convertSatsToBtc('12345')).toBe('0.00012345')
  })
})

it('converts whole numbers to hex and back', () => {
  // The largest number of 256 bits, which makes 64 hex digits of f.
  const unlimited = 2n ** 256n - 1n
  expect(numberToHex(unlimited.toString())).toBe(`0x${'f'.repeat(64)}`)
  expect(numberToHex(42161, { prefix0x: false })).toBe('a4b1')
  expect(hexToDecimal(numberToHex(unlimited))).toBe(unlimited)
  // A fraction, a negative number and text that is no number all end in the same kind of error.
  for (const value of ['1.5', '-1', 'abc', '']) expect(() => numberToHex(value)).toThrow(KelvraLocalError)
  // Nothing is left once the prefix is taken off, and that must not pass as zero.
  expect(() => hexToDecimal('0x')).toThrow(KelvraLocalError)
})
