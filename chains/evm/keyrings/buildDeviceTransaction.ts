import type { Transaction } from 'ethers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { buildEvmTransaction } from '../core/buildEvmTransaction'

/**
 * What a device signs. It knows access lists beside the newer fees only. Elsewhere they are left out: they say which
 * storage a call will read, and change nothing of what it does.
 */
export function buildDeviceTransaction({
  encodedTx,
  chainId,
}: {
  encodedTx: EvmEncodedTx
  chainId: string
}): Transaction {
  const { accessList, ...rest } = encodedTx
  const hasNewerFees = encodedTx.maxFeePerGas || encodedTx.maxPriorityFeePerGas
  return buildEvmTransaction({ encodedTx: hasNewerFees ? { ...rest, accessList } : rest, chainId })
}
