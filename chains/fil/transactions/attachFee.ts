import { BigNumber } from 'bignumber.js'
import { readFee } from '@chains/display/fees/readFee'
import { KelvraLocalError } from '@shared/errors'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { FilEncodedTx } from './encodedTx'

/** Writes a chosen fee, in whole units. */
export function attachFee({
  encodedTx,
  feeInfo: { common, gasEIP1559 },
}: {
  encodedTx: FilEncodedTx
  feeInfo: FeeInfoUnit
}): FilEncodedTx {
  // The transaction may bring a fee of its own, which nobody was shown.
  if (!gasEIP1559) throw new KelvraLocalError('The fee has no price of gas')
  const { gasLimit, maxFeePerGas, maxPriorityFeePerGas } = gasEIP1559
  const writePrice = (price: string) =>
    readFee(price).shiftedBy(common.feeDecimals).integerValue(BigNumber.ROUND_DOWN).toFixed()
  return {
    ...encodedTx,
    GasLimit: readFee(gasLimit || '0').toNumber(),
    GasFeeCap: writePrice(maxFeePerGas),
    GasPremium: writePrice(maxPriorityFeePerGas || '0'),
  }
}
