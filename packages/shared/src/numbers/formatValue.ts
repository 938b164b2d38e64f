import { defineFormatter } from './defineFormatter'
import { decimalSymbol, formatLocalNumber } from './formatLocalNumber'

const smallestShown = 0.01

/** Values in a fiat currency. They are never below zero; what is counts as too small to show. */
export const formatValue = defineFormatter((number, { disableThousandSeparator }) => {
  if (number.isZero()) return { formattedValue: '0.00', isZero: true, decimalSymbol }
  const isTooSmall = number.lt(smallestShown)
  const { value } = formatLocalNumber(isTooSmall ? smallestShown : number, { disableThousandSeparator })
  return { formattedValue: value, decimalSymbol, ...(isTooSmall && { leading: '< ' }) }
})
