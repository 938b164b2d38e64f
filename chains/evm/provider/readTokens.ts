import type { TokenRecord } from '@shared/types/serverToken'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { buildContractCall, readContractAnswer } from './contractCalls'

const questions = ['name', 'symbol', 'decimals'] as const

/** Contracts can have names of any length, and each payment that moves such a token would be stored with them. */
const longestText = 1000
const textOf = (value: unknown): string => (typeof value === 'string' ? value.slice(0, longestText) : '')

/** One for each contract, and nothing in the place of what doesn't tell its decimals: it can't be counted. */
export async function readTokens({
  client,
  networkId,
  contracts,
}: {
  client: JsonRPCRequest
  networkId: string
  contracts: string[]
}): Promise<(TokenRecord | undefined)[]> {
  const answers = await client.batchChunkCall(
    contracts.map((contract) => questions.map((name) => buildContractCall({ contract, name }))),
  )
  return contracts.map((address, index) => {
    const [name, symbol, decimals] = questions.map((question, place) =>
      readContractAnswer({ name: question, answer: answers[index]?.[place] }),
    )
    if (decimals === undefined) return undefined
    return {
      address,
      networkId,
      name: textOf(name),
      symbol: textOf(symbol),
      decimals: Number(decimals),
      logoURI: '',
      isNative: false,
      riskLevel: 0,
      type: 'ERC20',
    }
  })
}
