import { expect, it } from 'vitest'
import { readAmountText } from './readAmountText'

it.each<[text: string, ...readings: string[]]>([
  ['', ''],
  ['1.', '1.'],
  ['1,', '1.'],
  ['.', '0.'],
  [',5', '0.5'],
  ['007', '7'],
  // A point is always a decimal sign, and a comma where it can't part thousands.
  ['1.234', '1.234'],
  ['1,5', '1.5'],
  ['0,025', '0.025'],
  ['0,125', '0.125'],
  ['1234,567', '1234.567'],
  ['1 234,567', '1234.567'],
  ['1,2345', '1.2345'],
  [' 1,234,567.89 ', '1234567.89'],
  ['1,234.', '1234.'],
  ['1,234,567', '1234567'],
  ['1,234', '1234', '1.234'],
  ['001,000', '1000', '1.000'],
  // On the way to 1,234,567, or another notation.
  ['1,234,'],
  ['1,234,56'],
  ['1.234,56'],
  ['1.2.'],
  ['١٫٥', '1.5'],
  ['1५', '15'],
  ['0。', '0.'],
  ['１，２３４', '1234', '1.234'],
])('"%s" can mean %s', (text, ...readings) => {
  expect(readAmountText({ text, decimals: 6 })?.readings).toEqual(readings)
})

it('takes no other characters', () => {
  for (const text of ['12e', '-1', '1e3', '0x10', '5 ETH', '1’000', '1 5', '0.5 100']) {
    expect(readAmountText({ text })).toBeUndefined()
  }
})

it('cuts off the decimals that the token lacks, and keeps the sign before them', () => {
  expect(readAmountText({ text: '0,1234567', decimals: 6 })).toEqual({
    text: '0,123456',
    readings: ['0.123456'],
  })
  expect(readAmountText({ text: '1,234.567', decimals: 2 })).toEqual({
    text: '1,234.56',
    readings: ['1234.56'],
  })
  // Else 3.5 would become 35 with the next digit.
  expect(readAmountText({ text: '3.5', decimals: 0 })).toEqual({ text: '3.', readings: ['3.'] })
  expect(readAmountText({ text: '1,234', decimals: 0 })?.readings).toEqual(['1234'])
  expect(readAmountText({ text: '1.234.567', decimals: 0 })?.readings).toEqual(['1234567'])
  // On the way there.
  expect(readAmountText({ text: '1,23', decimals: 0 })).toEqual({ text: '1,23', readings: [] })
  // Else it would become 0.
  expect(readAmountText({ text: '0.0000001', decimals: 6 })?.readings).toEqual(['0.0000001'])
})
