import { defineFormatter } from './defineFormatter'
import { decimalSymbol, formatLocalNumber } from './formatLocalNumber'

/** Changes in percent. */
export const formatPriceChange = defineFormatter((number, { disableThousandSeparator }) => {
  if (number.isZero()) return { formattedValue: '0.00', isZero: true, symbol: '%', decimalSymbol }
  const { value } = formatLocalNumber(number, { disableThousandSeparator })
  return { formattedValue: value, symbol: '%', decimalSymbol }
})
