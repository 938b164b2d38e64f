/*
 * Pins down the numbers behind the daily change in the header, the way they are written, and when
 * a sum must not be shown at all.
 */
import { expect, it } from 'vitest'
import { toDecimal } from '@shared/numbers/toDecimal'
import { getValueChange } from './getValueChange'
import { hasNoPrices } from './hasNoPrices'
import { writeValueChange } from './writeValueChange'

/**
 * Makes one token for each pair, with its position as the key that joins record and value. Gives
 * amount and percentage as text, or undefined where no change can be told.
 */
const changeOf = (...tokens: [fiatValue: string, price24h: number][]) => {
  const values = tokens.map(([fiatValue, price24h], at) => [
    `${at}`,
    { fiatValue, price24h, price: 1, balance: '1', balanceParsed: '1' },
  ])
  const records = tokens.map((_, at) => ({
    $key: `${at}`,
    networkId: 'evm--1',
    address: '',
    name: '',
    symbol: '',
    decimals: 18,
    logoURI: '',
    isNative: false,
    riskLevel: 0,
  }))
  const change = getValueChange({ tokens: records, map: Object.fromEntries(values) })
  return change && [change.amount.toFixed(2), change.percent.toFixed(2)]
}

it('compares what all tokens are worth with what they were worth a day ago', () => {
  // 110 after a rise of 10% was 100, and 50 after a fall of 50% was 100 too: 160 against 200 makes
  // -40, or -20%.
  expect(changeOf(['110', 10], ['50', -50])).toEqual(['-40.00', '-20.00'])
  // What fell by 100% is left out of both sums, which leaves 10 gained on 100.
  expect(changeOf(['110', 10], ['0', -100])).toEqual(['10.00', '10.00'])
  expect(changeOf(['0', 3])).toBeUndefined()
})

it.each([
  ['-7623.9', '-$7,623.90'],
  ['12', '+$12.00'],
  ['-0.001', '< -$0.01'],
  ['0', '$0.00'],
])('writes a change by %s as %s', (amount, text) => {
  expect(writeValueChange({ amount: toDecimal(amount), currency: '$' })).toBe(text)
})

it('has no sum to show of what nobody knows a price for', () => {
  const value = { balance: '1', balanceParsed: '1', price24h: 0, fiatValue: '0' }
  const [priceless, priced] = [0, 2].map((price) => ({ ...value, price }))
  expect(hasNoPrices([priceless])).toBe(true)
  expect(hasNoPrices([priceless, priced])).toBe(false)
  // A balance of zero is nothing held, so a sum of 0 is right even without a price.
  expect(hasNoPrices([{ ...priceless, balanceParsed: '0' }])).toBe(false)
  expect(hasNoPrices([])).toBe(false)
})
