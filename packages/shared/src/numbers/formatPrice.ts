/*
 * Writes prices from 1 upwards, and zero, with two decimals, and smaller ones with four
 * significant digits, so that cheap tokens still show a price.
 */
import { defineFormatter } from './defineFormatter'
import { formatBelowOne } from './formatBelowOne'
import { formatLocalNumber } from './formatLocalNumber'

/** Prices in a fiat currency. */
export const formatPrice = defineFormatter((number, options) => {
  if (number.isZero() || number.gte(1)) {
    const { disableThousandSeparator } = options
    const { value, decimalSymbol } = formatLocalNumber(number.isZero() ? 0 : number, {
      disableThousandSeparator,
    })
    return { formattedValue: value, decimalSymbol, ...(number.isZero() && { isZero: true }) }
  }
  // Negative prices come here too, whatever their size. At least two decimals stay: 0.5 becomes
  // 0.50, and 0.99999 rounds up to 1.00.
  const { formattedValue, leadingZeros, decimalSymbol } = formatBelowOne(number, {
    ...options,
    leastDigits: 2,
  })
  return { formattedValue, leadingZeros, decimalSymbol }
})
