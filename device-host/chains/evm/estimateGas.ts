import { toQuantity } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { ServerError } from '../../services/ServerError'
import type { EvmTransaction } from './parseTransaction'

type Gas = { expected: bigint; limit: bigint }

/** The next block's. The last one may be old, and a stake still locked by its clock. */
const readNextTime = async (node: JsonRpcProvider): Promise<string> => {
  const { timestamp }: { timestamp: string } = await node.send('eth_getBlockByNumber', ['pending', false])
  // An exchange has more to do in the first trade of a new second.
  return toQuantity(BigInt(timestamp) + 1n)
}

const toCall = ({ from, to, value, data, accessList }: EvmTransaction) => ({
  from,
  to,
  value: toQuantity(value),
  data,
  accessList,
})

/** What the node expects the transaction to use, and the limit to sign with. */
export const estimateGas = async ({
  node,
  transaction,
  precedingTxs = [],
}: {
  node: JsonRpcProvider
  transaction: EvmTransaction
  /** Those that will be in a block before it. */
  precedingTxs?: EvmTransaction[]
}): Promise<Gas> => {
  const time = await readNextTime(node)
  if (precedingTxs.length > 0) {
    return simulateGas({ node, transactions: [...precedingTxs, transaction], time })
  }
  // As nodes out there: without what waits for its block. The node's own way to ask would take it in.
  const expected = BigInt(await node.send('eth_estimateGas', [toCall(transaction), 'latest', {}, { time }]))
  // A contract may need more once other transactions came before; a plain transfer never does.
  return { expected, limit: transaction.data === '0x' ? expected : (expected * 12n + 9n) / 10n }
}

type SimulatedBlock = { calls: { status: string; gasUsed: string; error?: { message?: string } }[] }

/** Of the last one. Alone, the node would refuse what needs the others, such as a swap before its approval. */
const simulateGas = async ({
  node,
  transactions,
  time,
}: {
  node: JsonRpcProvider
  transactions: EvmTransaction[]
  time: string
}): Promise<Gas> => {
  const blocks: SimulatedBlock[] = await node.send('eth_simulateV1', [
    { blockStateCalls: [{ blockOverrides: { time }, calls: transactions.map(toCall) }] },
    'latest',
  ])
  const call = blocks[0]?.calls.at(-1)
  if (call?.status !== '0x1') {
    throw new ServerError({ code: -32_000, message: call?.error?.message ?? 'execution reverted' })
  }
  const expected = BigInt(call.gasUsed)
  // Up to a fifth is only given back at the end, and then comes the usual margin.
  return { expected, limit: (expected * 3n) / 2n }
}
