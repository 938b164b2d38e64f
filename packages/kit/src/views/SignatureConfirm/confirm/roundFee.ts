import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'

const { ROUND_UP } = BigNumber

/**
 * Rounded up, as fees are for the eye, but never coarser than the amount beside it: whoever adds the two up gets the
 * total.
 */
export function roundFee({ fee, nativeAmount }: { fee: string; nativeAmount: string }): string {
  const exact = toDecimal(fee)
  const short = exact.lt(1) ? exact.precision(4, ROUND_UP) : exact.decimalPlaces(4, ROUND_UP)
  const digits = Math.max(short.decimalPlaces() ?? 0, toDecimal(nativeAmount).decimalPlaces() ?? 0)
  return exact.decimalPlaces(digits, ROUND_UP).toFixed()
}
