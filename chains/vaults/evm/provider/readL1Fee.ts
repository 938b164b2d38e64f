import { Interface } from 'ethers'
import { buildEvmTransaction } from '@chains/core/evm/buildEvmTransaction'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { JsonRPCRequest } from '../client/JsonRPCRequest'
import { takePercent } from './takePercent'

/** Where rollups of this kind tell what it costs to write a transaction down on the chain below them. */
export const l2PriceOracleAddress = '0x420000000000000000000000000000000000000f'
const oracle = new Interface(['function getL1Fee(bytes transaction) view returns (uint256)'])

const gwei = '0x3b9aca00'

/** In wei, with a margin: the price may rise until the transaction is in a block. */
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
  const answer = await client.call('eth_call', [{ to: l2PriceOracleAddress, data: call }, 'latest'])
  const [fee] = oracle.decodeFunctionResult('getL1Fee', String(answer))
  return takePercent(150n, BigInt(fee))
}
