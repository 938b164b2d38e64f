/*
 * Rounds a percentage to two decimals. Only an exact zero is marked as zero, so -0.001 keeps its
 * minus and reads -0.00%.
 */
import { defineFormatter } from './defineFormatter'
import { formatLocalNumber } from './formatLocalNumber'

/** Changes in percent. */
export const formatPriceChange = defineFormatter((number, { disableThousandSeparator }) => {
  const isZero = number.isZero()
  const { value, decimalSymbol } = formatLocalNumber(isZero ? 0 : number, { disableThousandSeparator })
  return { formattedValue: value, symbol: '%', decimalSymbol, ...(isZero && { isZero }) }
})
