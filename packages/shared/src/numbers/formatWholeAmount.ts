import { formatLocalNumber } from './formatLocalNumber'
import { toDecimal } from './toDecimal'

/** All digits, since people agree to what they read. What is no number, such as "Unlimited", stays as it is. */
export function formatWholeAmount(amount: string): string {
  const number = toDecimal(amount)
  if (!number.isFinite()) return amount
  return formatLocalNumber(number, { digits: number.decimalPlaces() ?? 0 }).value
}
