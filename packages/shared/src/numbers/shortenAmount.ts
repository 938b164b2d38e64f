import { BigNumber } from 'bignumber.js'
import { toDecimal } from './toDecimal'

const { ROUND_DOWN, ROUND_UP } = BigNumber
/** Every digit of Bitcoin has room in a field. */
const mostDigits = 10

/**
 * An amount that was filled in, for a field to draw: as many digits as `formatBalance` or `formatValue` shows, but never 0,
 * and never more than it is, since all of a balance is filled in, too. Only a price is never less than it is. What has
 * room stays as it is.
 */
export function shortenAmount(amount: string, { isValue = false, isPrice = false } = {}): string {
  const number = toDecimal(amount)
  if (!number.isFinite()) return amount
  if (isValue) return number.lt(0.01) ? amount : number.decimalPlaces(2, ROUND_DOWN).toFixed()
  if (amount.replace('.', '').length <= mostDigits) return amount
  const rounding = isPrice ? ROUND_UP : ROUND_DOWN
  return (number.lt(1) ? number.precision(4, rounding) : number.decimalPlaces(4, rounding)).toFixed()
}
