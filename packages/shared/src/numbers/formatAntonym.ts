import { defineFormatter } from './defineFormatter'
import { formatInUnit } from './formatInUnit'
import { decimalSymbol } from './formatLocalNumber'

/** An amount with its sign turned round, as outgoing ones are shown. */
export const formatAntonym = defineFormatter((number, options) => {
  if (number.isZero()) return { formattedValue: '0', isZero: true, decimalSymbol }
  const { formattedValue } = formatInUnit({ number: number.negated(), digits: 4, options })
  return { formattedValue, decimalSymbol }
})
