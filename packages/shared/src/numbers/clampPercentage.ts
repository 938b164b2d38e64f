import { BigNumber } from 'bignumber.js'
import { toDecimal } from './toDecimal'

export const maxShownPercentage = 999.99

/** Keeps a percentage within what is shown, with two decimals. What isn't a number counts as 0. */
export function clampPercentage(value: BigNumber.Value): number {
  const number = toDecimal(value)
  if (number.isNaN()) return 0
  const clamped = BigNumber.max(-maxShownPercentage, BigNumber.min(maxShownPercentage, number))
  return clamped.decimalPlaces(2, BigNumber.ROUND_HALF_UP).toNumber()
}
