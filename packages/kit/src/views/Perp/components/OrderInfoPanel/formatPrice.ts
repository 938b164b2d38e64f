import { groupDigits } from '@shared/numbers/groupDigits'
import { toDecimal } from '@shared/numbers/toDecimal'
import { formatWithPrecision, getValidPriceDecimals, MAX_DECIMALS_PERP } from '@shared/perps/prices'

/** With as many decimals as the exchange takes in a price of its size. */
export function formatPrice(price: string): string {
  const number = toDecimal(price)
  // Zeros after the point aren't counted as figures.
  const isSmall = number.gt(0) && number.lt(0.1)
  const decimals = isSmall ? MAX_DECIMALS_PERP : getValidPriceDecimals(number)
  return groupDigits(formatWithPrecision(number, decimals, isSmall))
}
