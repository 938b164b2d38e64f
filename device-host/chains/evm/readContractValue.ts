import { decodeBytes32String, Interface, isError } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { callForShortAnswer } from './callForShortAnswer'

const readable = new Interface([
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
  'function totalSupply() view returns (uint256)',
  'function balanceOf(address) view returns (uint256)',
  'function allowance(address, address) view returns (uint256)',
  'function balanceOfBatch(address[], uint256[]) view returns (uint256[])',
  'function ownerOf(uint256) view returns (address)',
  // Both are texts, which lie in an answer as bytes do. Pictures take several times as long to be read as texts.
  'function tokenURI(uint256) view returns (bytes)',
  'function uri(uint256) view returns (bytes)',
])

type ContractValue =
  | 'name'
  | 'symbol'
  | 'decimals'
  | 'totalSupply'
  | 'balanceOf'
  | 'allowance'
  | 'balanceOfBatch'
  | 'ownerOf'
  | 'tokenURI'
  | 'uri'

/** Some early tokens give their texts as 32 bytes. */
const isShortText = ({ name, answer }: { name: string; answer: string }) =>
  (name === 'name' || name === 'symbol') && answer.length === 66

/** Nothing when the contract has no such function or answers something else. */
export const readContractValue = async ({
  node,
  contract,
  name,
  args = [],
}: {
  node: JsonRpcProvider
  contract: string
  name: ContractValue
  args?: (string | string[])[]
}): Promise<unknown> => {
  const data = readable.encodeFunctionData(name, args)
  const answer = await callForShortAnswer({ node, contract, data }).catch((error: unknown) => {
    // The contract refuses; any other failure is the node's.
    if (isError(error, 'CALL_EXCEPTION')) return undefined
    throw error
  })
  try {
    // Anybody can put a token into anybody's list. What one says must not cost the others.
    if (!answer) return undefined
    if (isShortText({ name, answer })) return decodeBytes32String(answer)
    return readable.decodeFunctionResult(name, answer)[0]
  } catch {
    return undefined
  }
}
