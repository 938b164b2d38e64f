import { hexToDecimal } from '@shared/numbers/hexToDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The fee that the pending transaction offers, in the form in which fees are chosen. */
export function readReplacedFee({
  encodedTx: { gas, gasLimit = gas, gasPrice, maxFeePerGas, maxPriorityFeePerGas },
  common,
}: {
  encodedTx: EvmEncodedTx
  common: FeeInfoUnit['common']
}): FeeInfoUnit {
  const limit = gasLimit ? hexToDecimal(gasLimit).toString() : ''
  const limits = { gasLimit: limit, gasLimitForDisplay: limit }
  const readPrice = (price: bigint) => writeAmount({ units: price, decimals: common.feeDecimals })
  if (maxFeePerGas && maxPriorityFeePerGas) {
    const [most, tip] = [hexToDecimal(maxFeePerGas), hexToDecimal(maxPriorityFeePerGas)]
    const gasEIP1559 = {
      baseFeePerGas: readPrice(most - tip),
      maxFeePerGas: readPrice(most),
      maxPriorityFeePerGas: readPrice(tip),
      ...limits,
    }
    return { common, gasEIP1559 }
  }
  return gasPrice ? { common, gas: { gasPrice: readPrice(hexToDecimal(gasPrice)), ...limits } } : { common }
}
