import { isPlainObject } from '@shared/helpers/isPlainObject'
import { hexToDecimal } from '@shared/numbers/hexToDecimal'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

const isHex = (value: unknown): value is string => typeof value === 'string' && /^0x[\da-f]+$/i.test(value)

/**
 * A fee at the prices that a site wrote into its transaction. Nothing where it wrote none, or less than the network
 * takes now: the payment would hang.
 */
export function readSuggestedFee({
  encodedTx,
  level,
}: {
  encodedTx: unknown
  /** The lowest that the network offers. */
  level?: FeeInfoUnit
}): FeeInfoUnit | undefined {
  if (!level || !isPlainObject(encodedTx)) return undefined
  const { common, gas, gasEIP1559, feeUTXO } = level
  if (feeUTXO) {
    const { suggestedFeeRate: feeRate } = encodedTx
    const isEnough = typeof feeRate === 'string' && toDecimal(feeRate).gte(feeUTXO.feeRate)
    return isEnough ? { common, feeUTXO: { ...feeUTXO, feeRate } } : undefined
  }
  const read = (price: unknown) =>
    isHex(price) ? writeAmount({ units: hexToDecimal(price), decimals: common.feeDecimals }) : undefined
  const most = read(encodedTx.maxFeePerGas ?? encodedTx.gasPrice)
  const lowest = gasEIP1559?.baseFeePerGas ?? gas?.gasPrice
  if (!most || !lowest || toDecimal(most).lt(toDecimal(lowest))) return undefined
  if (gas) return { common, gas: { ...gas, gasPrice: most } }
  const tip = read(encodedTx.maxPriorityFeePerGas) ?? gasEIP1559?.maxPriorityFeePerGas ?? '0'
  const maxPriorityFeePerGas = toDecimal(tip).gt(toDecimal(most)) ? most : tip
  return gasEIP1559 && { common, gasEIP1559: { ...gasEIP1559, maxFeePerGas: most, maxPriorityFeePerGas } }
}
