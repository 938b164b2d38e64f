/*
 * Checks the conversion in both directions with two fixed rates, and that a missing target, an
 * unreadable amount or a zero rate gives undefined.
 */
import { expect, it } from 'vitest'
import { convertCurrency } from './convertCurrency'

const eur = { id: 'eur', unit: '€', value: '0.8' }
const btc = { id: 'btc', unit: '₿', value: '0.00001' }

it('converts by the rates against the dollar, and never guesses', () => {
  // 2 × 0.8 / 0.00001 = 160000, written as plain digits.
  expect(convertCurrency({ amount: '2', source: btc, target: eur })).toBe('160000')
  expect(convertCurrency({ amount: 0.8, source: eur, target: btc })).toBe('0.00001')
  expect(convertCurrency({ amount: '2', source: btc, target: undefined })).toBeUndefined()
  expect(convertCurrency({ amount: 'much', source: btc, target: eur })).toBeUndefined()
  expect(convertCurrency({ amount: '2', source: { ...btc, value: '0' }, target: eur })).toBeUndefined()
})
