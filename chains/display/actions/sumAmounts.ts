import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

/** Exact and without exponent. A missing amount counts as 0. */
export function sumAmounts(amounts: (string | undefined)[]): string {
  return amounts.reduce((sum, amount) => sum.plus(toDecimal(amount || 0)), new BigNumber(0)).toFixed()
}
