import { decodeBytes32String, Interface } from 'ethers'
import { JsonRPCResponseError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import type { JsonRpcCall } from '../../base/nodes/JsonRPCRequest'
import { ABI } from '../decoder/ABI'

const erc20 = new Interface(ABI.ERC20)

type ContractFunction = 'name' | 'symbol' | 'decimals' | 'balanceOf' | 'allowance'

/** With these codes nodes say that the contract itself failed, as one does that has no such function. */
const failureCodes: unknown[] = [3, -32_015]

/** What those say that have no code for it: whole phrases, since other failures name the machine or the node, too. */
const contractFailure = new RegExp(
  `(^|: )(${[
    'execution (reverted|failed$)|vm execution error|vm exception while processing transaction',
    '(evm error:? )?(invalid ?(fe)?opcode|opcode ?not ?found|bad instruction|invalid ?jump|bad jump destination)',
    '(evm error:? )?(out ?of ?(gas|offset)|stack ?(underflow|overflow|limit reached))',
    'evm error:? (\\w*oog|not ?activated)\\b|return data out of bounds|gas uint64 overflow',
  ].join('|')})`,
  'i',
)

export const saysContractFailed = (words: string): boolean => contractFailure.test(words)

/** Any other error is the node's: taken for the contract's, it would show a full account as empty. */
export const isContractFailure = (error: unknown): boolean => {
  if (!(error instanceof JsonRPCResponseError)) return false
  const { code } = readFields(readFields(error.data).error)
  return failureCodes.includes(code) || saysContractFailed(error.message)
}

export function buildContractCall({
  contract: to,
  name,
  args = [],
  block = 'latest',
}: {
  contract: string
  name: ContractFunction
  args?: string[]
  block?: string
}): JsonRpcCall {
  return ['eth_call', [{ to, data: erc20.encodeFunctionData(name, args) }, block]]
}

/** Some early tokens give their texts as 32 bytes. */
const isShortText = ({ name, text }: { name: ContractFunction; text: string }) =>
  (name === 'name' || name === 'symbol') && text.length === 66

/** Nothing when the contract has no such function or answers something else. */
export function readContractAnswer({ name, answer }: { name: ContractFunction; answer: unknown }): unknown {
  if (answer instanceof Error) {
    if (isContractFailure(answer)) return undefined
    throw answer
  }
  const text = String(answer)
  try {
    if (isShortText({ name, text })) return decodeBytes32String(text)
    return erc20.decodeFunctionResult(name, text)[0]
  } catch {
    return undefined
  }
}
