import { BigNumber } from 'bignumber.js'
import { readFee } from '@chains/display/fees/readFee'
import { KelvraLocalError } from '@shared/errors'
import { numberToHex } from '@shared/numbers/numberToHex'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { CfxEncodedTx } from './encodedTx'

/** Writes a chosen fee, in whole units. */
export function attachFee({
  encodedTx,
  feeInfo: { common, gas },
}: {
  encodedTx: CfxEncodedTx
  feeInfo: FeeInfoUnit
}): CfxEncodedTx {
  // The transaction may bring a fee of its own, which nobody was shown.
  if (!gas) throw new KelvraLocalError('The fee has no price of gas')
  const limit = numberToHex(readFee(gas.gasLimit))
  const price = readFee(gas.gasPrice).shiftedBy(common.feeDecimals).integerValue(BigNumber.ROUND_DOWN)
  return { ...encodedTx, gas: limit, gasLimit: limit, gasPrice: numberToHex(price) }
}
