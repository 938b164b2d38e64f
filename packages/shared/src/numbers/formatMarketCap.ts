import { BigNumber } from 'bignumber.js'
import { defineFormatter } from './defineFormatter'
import { ENumberUnit, ENumberUnitValue } from './ENumberUnit'
import { formatInUnit } from './formatInUnit'
import { decimalSymbol } from './formatLocalNumber'

const units = [ENumberUnit.T, ENumberUnit.B, ENumberUnit.M, ENumberUnit.K]
const largestShown = new BigNumber(999).times(ENumberUnitValue[ENumberUnit.T])

/** Market capitalisation, volume and open interest. */
export const formatMarketCap = defineFormatter((number, options) => {
  if (number.isZero()) return { formattedValue: '0', isZero: true, decimalSymbol }
  const isCapped = Boolean(options.capAtMaxT) && number.gt(largestShown)
  const unit = units.find((candidate) => number.gte(ENumberUnitValue[candidate]))
  const { formattedValue } = formatInUnit({
    number: isCapped ? largestShown : number,
    unit,
    digits: 2,
    options,
  })
  return { formattedValue, unit, decimalSymbol, isCapped }
})
