import { Transaction } from 'ethers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'

/** An encoded transaction with its amounts as numbers. */
export type EvmNativeTx = Pick<EvmEncodedTx, 'from' | 'to' | 'data' | 'nonce' | 'chainId' | 'accessList'> & {
  value: bigint
  gasLimit: bigint
  gasPrice?: bigint
  maxFeePerGas?: bigint
  maxPriorityFeePerGas?: bigint
}

const isAbsent = (quantity: string | undefined) => !quantity || quantity === '0x'

/** What can't be read counts as missing: the fee step writes it before anything is signed. */
function readFee(value: string | undefined): bigint | undefined {
  if (isAbsent(value)) return undefined
  try {
    return readQuantity({ name: 'fee', value })
  } catch {
    return undefined
  }
}

function parseRawTx(rawTx: string): EvmNativeTx {
  const tx = Transaction.from(rawTx)
  return {
    from: tx.from?.toLowerCase(),
    to: tx.to?.toLowerCase(),
    data: tx.data,
    nonce: tx.nonce,
    chainId: tx.chainId.toString(),
    accessList: tx.accessList ?? undefined,
    value: tx.value,
    gasLimit: tx.gasLimit,
    gasPrice: tx.gasPrice ?? undefined,
    maxFeePerGas: tx.maxFeePerGas ?? undefined,
    maxPriorityFeePerGas: tx.maxPriorityFeePerGas ?? undefined,
  }
}

/** Takes the record that the wallet fills in, or a serialised transaction. It refuses a `value` that it can't read. */
export async function parseToNativeTx({
  encodedTx,
}: {
  encodedTx: EvmEncodedTx | string
}): Promise<EvmNativeTx> {
  if (typeof encodedTx === 'string') return parseRawTx(encodedTx)
  const { gas, gasLimit, value, gasPrice, maxFeePerGas, maxPriorityFeePerGas, ...rest } = encodedTx
  return {
    ...rest,
    value: isAbsent(value) ? 0n : readQuantity({ name: 'value', value }),
    gasLimit: readFee(isAbsent(gasLimit) ? gas : gasLimit) ?? 0n,
    gasPrice: readFee(gasPrice),
    maxFeePerGas: readFee(maxFeePerGas),
    maxPriorityFeePerGas: readFee(maxPriorityFeePerGas),
  }
}
