import { BigNumber } from 'bignumber.js'
import { toDecimal } from './toDecimal'

/** As many digits as `formatBalance` shows, rounded down. */
export function cutBalance(amount: string): string {
  const number = toDecimal(amount)
  if (!number.isFinite() || number.isZero()) return amount
  const exponent = number.e ?? 0
  // In thousands of millions and more, the unit takes the place of the digits behind it.
  const inUnit = exponent < 9 ? exponent : exponent - Math.min(15, exponent - (exponent % 3))
  return number.precision(Math.max(4, inUnit + 5), BigNumber.ROUND_DOWN).toFixed()
}
