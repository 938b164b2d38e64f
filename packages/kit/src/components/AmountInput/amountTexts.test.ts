import { expect, it } from 'vitest'
import { calcPercentBalance } from './calcPercentBalance'
import { readAmountText } from './readAmountText'

it.each([
  { edit: 'types a decimal sign', previous: '1', text: '1.', becomes: '1.' },
  { edit: 'types a comma for it', previous: '1', text: '1,', becomes: '1.' },
  { edit: 'begins with it', previous: '', text: '.', becomes: '0.' },
  { edit: 'types a second one', previous: '1.2', text: '1.2.', becomes: '1.2' },
  { edit: 'types a letter', previous: '12', text: '12e', becomes: '12' },
  { edit: 'types a minus', previous: '', text: '-', becomes: '' },
  { edit: 'types one decimal too many', previous: '0.123456', text: '0.1234567', becomes: '0.123456' },
  { edit: 'types a zero before', previous: '7', text: '07', becomes: '7' },
  { edit: 'deletes everything', previous: '7', text: '', becomes: '' },
  { edit: 'types Hindi', previous: '1', text: '1५', becomes: '15' },
  { edit: 'types the sign of a Chinese keyboard', previous: '0', text: '0。', becomes: '0.' },
  { edit: 'pastes Arabic', previous: '', text: '١٫٥', becomes: '1.5' },
  { edit: 'pastes what the app shows', previous: '', text: ' 1,234,567.89 ', becomes: '1234567.89' },
  // A thousand could be meant, or one and a bit.
  { edit: 'pastes an unclear comma', previous: '5', text: '1,5', becomes: '5' },
  { edit: 'pastes another notation', previous: '5', text: '1.234,56', becomes: '5' },
])('$edit: "$text" becomes "$becomes"', ({ previous, text, becomes }) => {
  expect(readAmountText({ text, previous, decimals: 6 })).toBe(becomes)
})

it('never makes 35 of 3.5, also for a token without decimals', () => {
  const typed = ['3', '.', '5'].reduce(
    (previous, key) => readAmountText({ text: previous + key, previous, decimals: 0 }),
    '',
  )
  expect(Number(typed)).toBe(3)
})

it.each([
  { balance: '1', percent: 33, decimals: 2, share: '0.33' },
  { balance: '3', percent: 25, decimals: 0, share: '0' },
  { balance: '0.000003', percent: 50, decimals: 6, share: '0.000001' },
  { balance: '1.230000', percent: 100, decimals: 2, share: '1.230000' },
  { balance: '0', percent: 100, decimals: 6, share: '' },
])('takes $percent% of $balance with $decimals decimals, and never too much', ({ share, ...asked }) => {
  expect(calcPercentBalance(asked)).toBe(share)
})
