import { toDecimal } from './toDecimal'

/** Every digit of Bitcoin has room in a field. */
const mostDigits = 10

/**
 * An amount that was filled in, for a field to draw: rounded as `formatBalance` or `formatValue` does it, but never to 0.
 * What has room stays as it is.
 */
export function shortenAmount(amount: string, { isValue = false } = {}): string {
  const number = toDecimal(amount)
  if (!number.isFinite()) return amount
  if (isValue) return number.lt(0.01) ? amount : number.decimalPlaces(2).toFixed()
  if (amount.replace('.', '').length <= mostDigits) return amount
  return (number.lt(1) ? number.precision(4) : number.decimalPlaces(4)).toFixed()
}
