import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { readFee } from './readFee'

/** One figure by which fees of the same chain compare; nothing where the chain has none. */
export function getFeePriceNumber({ feeInfo }: { feeInfo: FeeInfoUnit }): string | undefined {
  const { common, gas, gasEIP1559, feeSol, feeUTXO } = feeInfo
  if (gasEIP1559) {
    const { baseFeePerGas, maxPriorityFeePerGas } = gasEIP1559
    return readFee(baseFeePerGas || 0)
      .plus(readFee(maxPriorityFeePerGas || 0))
      .toFixed()
  }
  if (gas) return gas.gasPrice
  if (feeUTXO) return feeUTXO.feeRate
  return feeSol && common.baseFee
}
