import { defineFormatter } from './defineFormatter'
import { formatInUnit } from './formatInUnit'

/** An amount with its sign turned round, as outgoing ones are shown. */
export const formatAntonym = defineFormatter((number, options) => {
  const { formattedValue, decimalSymbol } = formatInUnit({ number: number.negated(), digits: 4, options })
  return number.isZero()
    ? { formattedValue: '0', isZero: true, decimalSymbol }
    : { formattedValue, decimalSymbol }
})
