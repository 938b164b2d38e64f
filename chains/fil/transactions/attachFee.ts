import { BigNumber } from 'bignumber.js'
import { readFee } from '@chains/display/fees/readFee'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { FilEncodedTx } from './encodedTx'

/** Writes a chosen fee, in whole units. Fees of other kinds aren't the chain's, and change nothing. */
export function attachFee({
  encodedTx,
  feeInfo: { common, gasEIP1559 },
}: {
  encodedTx: FilEncodedTx
  feeInfo: FeeInfoUnit
}): FilEncodedTx {
  if (!gasEIP1559) return encodedTx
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
