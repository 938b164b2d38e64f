import { Interface, isError } from 'ethers'
import type { JsonRpcProvider } from 'ethers'

const readable = new Interface([
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
  'function balanceOf(address) view returns (uint256)',
])

/** How a contract says that it has no such function; any other failure is the node's. */
const refusals = ['CALL_EXCEPTION', 'BAD_DATA', 'BUFFER_OVERRUN'] as const

/** Nothing when the contract has no such function or answers something else. */
export const readContractValue = async ({
  node,
  contract,
  name,
  args = [],
}: {
  node: JsonRpcProvider
  contract: string
  name: 'name' | 'symbol' | 'decimals' | 'balanceOf'
  args?: string[]
}): Promise<unknown> => {
  try {
    const answer = await node.call({ to: contract, data: readable.encodeFunctionData(name, args) })
    return readable.decodeFunctionResult(name, answer)[0]
  } catch (error) {
    if (refusals.some((code) => isError(error, code))) return undefined
    throw error
  }
}
