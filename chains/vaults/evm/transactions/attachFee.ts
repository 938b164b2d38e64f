/*
 * Puts a fee's prices and gas limit into a copy of the transaction; EIP-1559 prices win when both
 * kinds are given.
 */
import { readFee } from '@chains/display/fees/readFee'
import { numberToHex } from '@shared/numbers/numberToHex'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

/** Writes a chosen fee. A transaction has prices of one kind only. */
export function attachFee({
  encodedTx,
  feeInfo: { common, gas, gasEIP1559 },
}: {
  encodedTx: EvmEncodedTx
  feeInfo: FeeInfoUnit
}): EvmEncodedTx {
  const level = gasEIP1559 ?? gas
  if (!level) return encodedTx
  // With 9 fee decimals, a price of 5 becomes 5000000000 in hex.
  const writePrice = (price: string) => numberToHex(readFee(price).shiftedBy(common.feeDecimals))
  // Old prices of either kind are dropped first, or a `gasPrice` would remain beside the new
  // fields.
  const { gasPrice: _gasPrice, maxFeePerGas: _most, maxPriorityFeePerGas: _tip, ...rest } = encodedTx
  // Without a limit in the fee, the transaction keeps its own.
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
