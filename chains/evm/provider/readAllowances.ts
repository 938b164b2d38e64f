import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { buildContractCall, readContractAnswer } from './contractCalls'

/** What is left of each, in the token's smallest unit. Nothing where its contract doesn't tell. */
export async function readAllowances({
  client,
  owner,
  approvals,
}: {
  client: JsonRPCRequest
  owner: string
  approvals: { tokenAddress: string; spender: string }[]
}): Promise<(string | undefined)[]> {
  const name = 'allowance'
  const calls = approvals.map(({ tokenAddress: contract, spender }) =>
    buildContractCall({ contract, name, args: [owner, spender] }),
  )
  const [answers = []] = await client.batchChunkCall([calls])
  return approvals.map((_, index) => {
    const allowance = readContractAnswer({ name, answer: answers[index] })
    return typeof allowance === 'bigint' ? allowance.toString() : undefined
  })
}
