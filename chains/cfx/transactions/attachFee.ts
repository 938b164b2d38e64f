import { BigNumber } from 'bignumber.js'
import { readFee } from '@chains/display/fees/readFee'
import { numberToHex } from '@shared/numbers/numberToHex'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { CfxEncodedTx } from './encodedTx'

/** Writes a chosen fee, in whole units. Fees of other kinds aren't the chain's, and change nothing. */
export function attachFee({
  encodedTx,
  feeInfo: { common, gas },
}: {
  encodedTx: CfxEncodedTx
  feeInfo: FeeInfoUnit
}): CfxEncodedTx {
  if (!gas) return encodedTx
  const limit = numberToHex(readFee(gas.gasLimit))
  const price = readFee(gas.gasPrice).shiftedBy(common.feeDecimals).integerValue(BigNumber.ROUND_DOWN)
  return { ...encodedTx, gas: limit, gasLimit: limit, gasPrice: numberToHex(price) }
}
