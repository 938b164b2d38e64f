import { BigNumber } from 'bignumber.js'
import { KelvraLocalError } from '@shared/errors'

/** The reverse of `parseAmount`: a whole number of the smallest unit in token units, exact and without exponent. */
export function writeAmount({ units, decimals }: { units: string | bigint; decimals: number }): string {
  if (typeof units === 'string' && !/^-?\d+$/.test(units)) {
    throw new KelvraLocalError(`Not a whole number: "${units}"`)
  }
  return new BigNumber(units).shiftedBy(-decimals).toFixed()
}
