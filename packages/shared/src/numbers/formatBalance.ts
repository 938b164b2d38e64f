import { BigNumber } from 'bignumber.js'
import { defineFormatter } from './defineFormatter'
import { ENumberUnit, ENumberUnitValue } from './ENumberUnit'
import { formatBelowOne } from './formatBelowOne'
import { formatInUnit } from './formatInUnit'

const units = [ENumberUnit.Q, ENumberUnit.T, ENumberUnit.B]

const createAmountFormatter = (roundingMode: BigNumber.RoundingMode) =>
  defineFormatter((number, options) => {
    if (number.isZero()) return { formattedValue: '0', isZero: true }
    const magnitude = number.abs()
    if (magnitude.lt(1)) return formatBelowOne(number, { ...options, roundingMode })
    const unit = units.find((candidate) => magnitude.gte(ENumberUnitValue[candidate]))
    return formatInUnit({ number, unit, digits: 4, options: { ...options, roundingMode } })
  })

/**
 * What somebody has, gets or sends of a token: whoever types what they read must have it, so nothing is rounded up. One
 * amount reads the same before and after it was sent.
 */
export const formatBalance = createAmountFormatter(BigNumber.ROUND_DOWN)

/** What something costs, such as a fee: never less than it takes. */
export const formatPayment = createAmountFormatter(BigNumber.ROUND_UP)
