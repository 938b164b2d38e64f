import type { Interface, JsonRpcProvider } from 'ethers'

/**
 * Asks contracts what they would answer in a block that is made now: earnings grow without any. The node's own
 * `pending` would count payments that are still on their way.
 */
export const openPresent = async (node: JsonRpcProvider) => {
  const { timestamp }: { timestamp: string } = await node.send('eth_getBlockByNumber', ['pending', false])
  return {
    /** In seconds, by the chain's clock. */
    now: Number(timestamp),
    ask: async ({
      to,
      functions,
      name,
      values,
    }: {
      to: string
      functions: Interface
      name: string
      values: unknown[]
    }) => {
      const data = functions.encodeFunctionData(name, values)
      const answer = await node.send('eth_call', [{ to, data }, 'latest', {}, { time: timestamp }])
      return functions.decodeFunctionResult(name, answer)
    },
  }
}

export type Present = Awaited<ReturnType<typeof openPresent>>
