import type { JsonRpcProvider } from 'ethers'
import type { EvmTransaction } from './parseTransaction'

/** What the node expects the transaction to use, and the limit to sign with. */
export const estimateGas = async ({
  node,
  transaction: { from, to, value, data },
}: {
  node: JsonRpcProvider
  transaction: EvmTransaction
}): Promise<{ expected: bigint; limit: bigint }> => {
  const expected = await node.estimateGas({ from, to, value, data })
  // A contract may need more once other transactions came before; a plain transfer never does.
  return { expected, limit: data === '0x' ? expected : (expected * 12n + 9n) / 10n }
}
