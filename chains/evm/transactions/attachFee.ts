import { BigNumber } from 'bignumber.js'
import { readFee } from '@chains/display/fees/readFee'
import { KelvraLocalError } from '@shared/errors'
import { numberToHex } from '@shared/numbers/numberToHex'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/**
 * Writes a chosen fee. A transaction has prices of one kind only, in whole units: the fee that replaces another is a
 * tenth higher, whatever that comes to.
 */
export function attachFee({
  encodedTx,
  feeInfo: { common, gas, gasEIP1559 },
}: {
  encodedTx: EvmEncodedTx
  feeInfo: FeeInfoUnit
}): EvmEncodedTx {
  const level = gasEIP1559 ?? gas
  // The transaction may bring a fee of its own, which nobody was shown.
  if (!level) throw new KelvraLocalError('The fee has no price of gas')
  const writePrice = (price: string) =>
    numberToHex(readFee(price).shiftedBy(common.feeDecimals).integerValue(BigNumber.ROUND_DOWN))
  const { gasPrice: _gasPrice, maxFeePerGas: _most, maxPriorityFeePerGas: _tip, ...rest } = encodedTx
  const limit = level.gasLimit ? numberToHex(readFee(level.gasLimit)) : undefined
  return {
    ...rest,
    ...(limit && { gas: limit, gasLimit: limit }),
    ...(gasEIP1559
      ? {
          maxFeePerGas: writePrice(gasEIP1559.maxFeePerGas),
          maxPriorityFeePerGas: writePrice(gasEIP1559.maxPriorityFeePerGas || '0'),
        }
      : gas && { gasPrice: writePrice(gas.gasPrice) }),
  }
}
