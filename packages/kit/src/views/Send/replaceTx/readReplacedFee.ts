import { hexToDecimal } from '@shared/numbers/hexToDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** The fee that the pending transaction offers, in the form in which fees are chosen. */
export function readReplacedFee({
  encodedTx: { gas, gasLimit = gas, gasPrice, maxFeePerGas, maxPriorityFeePerGas },
  common,
  chosenFee,
}: {
  encodedTx: EvmEncodedTx
  common: FeeInfoUnit['common']
  /** As it was chosen then: only that knows how much gas was expected, by which all pages name the fee. */
  chosenFee?: FeeInfoUnit
}): FeeInfoUnit {
  const limit = gasLimit ? hexToDecimal(gasLimit).toString() : ''
  const { gasLimitForDisplay = limit } = chosenFee?.gasEIP1559 ?? chosenFee?.gas ?? {}
  const limits = { gasLimit: limit, gasLimitForDisplay }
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
