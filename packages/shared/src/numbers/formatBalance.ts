import { defineFormatter } from './defineFormatter'
import { ENumberUnit, ENumberUnitValue } from './ENumberUnit'
import { formatBelowOne } from './formatBelowOne'
import { formatInUnit } from './formatInUnit'

const units = [ENumberUnit.Q, ENumberUnit.T, ENumberUnit.B]

/** Token amounts. */
export const formatBalance = defineFormatter((number, options) => {
  if (number.isZero()) return { formattedValue: '0', isZero: true }
  const magnitude = number.abs()
  if (magnitude.lt(1)) return formatBelowOne(number, options)
  const unit = units.find((candidate) => magnitude.gte(ENumberUnitValue[candidate]))
  return formatInUnit({ number, unit, digits: 4, options })
})
