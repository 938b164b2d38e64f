import { Interface } from 'ethers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { buildEvmTransaction } from '../core/buildEvmTransaction'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { isContractFailure } from './contractCalls'
import { takePercent } from './takePercent'

/** Where rollups of this kind tell what it costs to write a transaction down on the chain below them. */
export const l2PriceOracleAddress = '0x420000000000000000000000000000000000000f'
const oracle = new Interface(['function getL1Fee(bytes transaction) view returns (uint256)'])

const gwei = '0x3b9aca00'

/**
 * In wei, with a margin: the price may rise until the transaction is in a block. Nobody marks a rollup that the user
 * adds, so every network is asked; where there is no oracle, there is no such fee.
 */
export async function readL1Fee({
  client,
  encodedTx: { to, value, data, nonce, gas, gasLimit, maxFeePerGas, maxPriorityFeePerGas },
  chainId,
}: {
  client: JsonRPCRequest
  encodedTx: EvmEncodedTx
  chainId: string
}): Promise<bigint> {
  // Only the length counts, so what isn't known yet may be anything likely.
  const transaction = buildEvmTransaction({
    chainId,
    encodedTx: {
      to,
      value,
      data,
      nonce: nonce ?? 1,
      gasLimit: gasLimit ?? gas ?? '0x5208',
      maxFeePerGas: maxFeePerGas ?? gwei,
      maxPriorityFeePerGas: maxPriorityFeePerGas ?? gwei,
    },
  })
  const call = oracle.encodeFunctionData('getL1Fee', [transaction.unsignedSerialized])
  const answer = await client
    .call('eth_call', [{ to: l2PriceOracleAddress, data: call }, 'latest'])
    .catch((error: unknown) => {
      if (isContractFailure(error)) return undefined
      throw error
    })
  const isNumber = typeof answer === 'string' && /^0x[0-9a-f]{64}$/i.test(answer)
  return isNumber ? takePercent(150n, BigInt(answer)) : 0n
}
