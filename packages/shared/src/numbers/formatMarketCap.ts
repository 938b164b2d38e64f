/*
 * Shortens large sums of money to two decimals and a unit from K to T. The unit is chosen before
 * rounding, so 999.999 becomes 1,000 and not 1K.
 */
import { BigNumber } from 'bignumber.js'
import { defineFormatter } from './defineFormatter'
import { ENumberUnit, ENumberUnitValue } from './ENumberUnit'
import { formatInUnit } from './formatInUnit'
import { getFigureSigns } from './figureLocale'

/**
 * Largest first, because the search takes the first unit that the number reaches.
 */
const units = [ENumberUnit.T, ENumberUnit.B, ENumberUnit.M, ENumberUnit.K]
const largestShown = new BigNumber(999).times(ENumberUnitValue[ENumberUnit.T])

/** Market capitalisation, volume and open interest. */
export const formatMarketCap = defineFormatter((number, options) => {
  const { decimal: decimalSymbol } = getFigureSigns()
  if (number.isZero()) return { formattedValue: '0', isZero: true, decimalSymbol }
  // Whatever is capped lies above 999T, so the unit found for the uncapped number is T and fits
  // the cap too.
  const isCapped = Boolean(options.capAtMaxT) && number.gt(largestShown)
  // Compares with the sign, so a negative number gets no unit: -5000000 is written as -5,000,000.
  const unit = units.find((candidate) => number.gte(ENumberUnitValue[candidate]))
  // A single digit behind the point would be no money.
  const hasCents = Boolean(options.currency) && !unit && !number.decimalPlaces(2).isInteger()
  const { formattedValue } = formatInUnit({
    number: isCapped ? largestShown : number,
    unit,
    digits: 2,
    options: { ...options, leastDigits: hasCents ? 2 : 0 },
  })
  return { formattedValue, unit, decimalSymbol, isCapped }
})
