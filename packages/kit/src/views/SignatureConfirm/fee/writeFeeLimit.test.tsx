/*
 * Checks both ways to a limit: gas at a price, and ready coins.
 */
import { expect, it } from 'vitest'
import { writeFeeLimit } from './writeFeeLimit'

// 200,000 gas at 0.0000015 is 0.3; the estimate's own limit of 20 is replaced.
it('tells what a site’s call may cost at the price that is paid', () => {
  const common = { feeDecimals: 8, feeSymbol: 'APT', nativeDecimals: 8, nativeSymbol: 'APT' }
  const gas = { gasPrice: '0.0000015', gasLimit: '20', gasLimitForDisplay: '10' }
  expect(writeFeeLimit({ gasLimit: '200000' }, { common, gas })).toBe('0.3 APT')
  expect(writeFeeLimit({ feeLimit: { amount: '5000', symbol: 'TRX' } })).toBe('5,000 TRX')
})
