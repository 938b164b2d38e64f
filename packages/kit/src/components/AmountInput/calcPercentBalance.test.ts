import { expect, it } from 'vitest'
import { calcPercentBalance } from './calcPercentBalance'

it.each([
  { balance: '1', percent: 33, decimals: 2, share: '0.33' },
  { balance: '3', percent: 25, decimals: 0, share: '0' },
  { balance: '0.000003', percent: 50, decimals: 6, share: '0.000001' },
  { balance: '1.230000', percent: 100, decimals: 2, share: '1.230000' },
  { balance: '0', percent: 100, decimals: 6, share: '' },
])('takes $percent% of $balance with $decimals decimals, and never too much', ({ share, ...asked }) => {
  expect(calcPercentBalance(asked)).toBe(share)
})
