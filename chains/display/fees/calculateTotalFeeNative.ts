import type { BigNumber } from 'bignumber.js'
import { KelvraInternalError } from '@shared/errors'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

type Params = {
  /** In fee units. */
  amount: BigNumber.Value
  feeInfo: FeeInfoUnit
  /** The amount holds the common base fee already. */
  withoutBaseFee?: boolean
}

/** A fee in coins, exact and without exponent. */
export function calculateTotalFeeNative({ amount, feeInfo, withoutBaseFee }: Params): string {
  const { baseFee, feeDecimals, nativeDecimals } = feeInfo.common
  // Both come from the server.
  if (feeDecimals == null) {
    throw new KelvraInternalError('calculateTotalFeeNative ERROR: info.feeDecimals missing')
  }
  if (nativeDecimals == null) {
    throw new KelvraInternalError('calculateTotalFeeNative ERROR: info.nativeDecimals missing')
  }
  return readFee(amount)
    .plus(withoutBaseFee ? 0 : readFee(baseFee || 0))
    .shiftedBy(feeDecimals - nativeDecimals)
    .toFixed()
}
