import { defineFormatter } from './defineFormatter'
import { formatLocalNumber } from './formatLocalNumber'

const smallestShown = 0.01

/** Values in a fiat currency. They are never below zero; what is counts as too small to show. */
export const formatValue = defineFormatter((number, { disableThousandSeparator }) => {
  const isZero = number.isZero()
  const isTooSmall = !isZero && number.lt(smallestShown)
  const shown = isZero ? 0 : isTooSmall ? smallestShown : number
  const { value, decimalSymbol } = formatLocalNumber(shown, { disableThousandSeparator })
  return {
    formattedValue: value,
    decimalSymbol,
    ...(isZero && { isZero }),
    ...(isTooSmall && { leading: '< ' }),
  }
})
