/*
 * Limits a change to 999.99 either way before writing it, and marks what went beyond: 1500 reads
 * >999.99%.
 */
import { clampPercentage, maxShownPercentage } from './clampPercentage'
import { defineFormatter } from './defineFormatter'
import { formatLocalNumber } from './formatLocalNumber'

/** Changes in percent, of which no more than 999.99 is shown. */
export const formatPriceChangeCapped = defineFormatter((number, { disableThousandSeparator }) => {
  const isCapped = number.abs().gt(maxShownPercentage)
  const clamped = clampPercentage(number)
  // Also true when rounding leaves nothing, as with 0.004. A minus is then shown only along with
  // showPlusMinusSigns.
  const isZero = clamped === 0
  const { value, decimalSymbol } = formatLocalNumber(isZero ? 0 : clamped, { disableThousandSeparator })
  return { formattedValue: value, symbol: '%', decimalSymbol, isCapped, ...(isZero && { isZero }) }
})
