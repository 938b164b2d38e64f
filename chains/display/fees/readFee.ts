import type { BigNumber } from 'bignumber.js'
import { KelvraInternalError } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'

/** People agree to the total they see, so what isn't a plain number is refused and never counts as 0. */
export function readFee(value: BigNumber.Value): BigNumber {
  const fee = toDecimal(value)
  if (!fee.isFinite() || fee.lt(0)) throw new KelvraInternalError(`Not a fee: "${value}"`)
  return fee
}
