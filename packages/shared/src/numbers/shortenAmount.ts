import { BigNumber } from 'bignumber.js'
import { toDecimal } from './toDecimal'

const { ROUND_DOWN, ROUND_HALF_UP } = BigNumber
/** Every digit of Bitcoin has room in a field. */
const mostDigits = 10

/**
 * An amount that was filled in, for a field to draw: with the digits that `formatBalance` or `formatValue` shows, but
 * never 0. What has room stays as it is.
 */
export function shortenAmount(amount: string, { isValue = false } = {}): string {
  const number = toDecimal(amount)
  if (!number.isFinite()) return amount
  if (isValue) {
    const value = number.decimalPlaces(2, ROUND_HALF_UP)
    return number.lt(0.01) ? amount : value.toFixed(value.isInteger() ? 0 : 2)
  }
  if (amount.replace('.', '').length <= mostDigits) return amount
  return (number.lt(1) ? number.precision(4, ROUND_DOWN) : number.decimalPlaces(4, ROUND_DOWN)).toFixed()
}
