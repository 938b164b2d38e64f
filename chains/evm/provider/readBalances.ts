/*
 * Reads what an account has of coins and tokens in one batch, and returns the balances in the
 * order of the tokens asked for.
 */
import type { TokenRecord } from '@shared/types/serverToken'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { buildContractCall, readContractAnswer } from './contractCalls'
import { readResult } from './readResult'

/** What the account has of each token, in the token's smallest unit. Nothing where its contract doesn't tell. */
export async function readBalances({
  client,
  accountAddress,
  tokens,
}: {
  client: JsonRPCRequest
  accountAddress: string
  tokens: TokenRecord[]
}): Promise<(bigint | undefined)[]> {
  const calls = tokens.map(({ isNative, address: contract }) =>
    isNative
      ? (['eth_getBalance', [accountAddress, 'latest']] as const)
      : buildContractCall({ contract, name: 'balanceOf', args: [accountAddress] }),
  )
  // All calls form a single chunk, so the first entry holds their answers, matched to the tokens
  // by index.
  const [answers = []] = await client.batchChunkCall([calls])
  return tokens.map(({ isNative }, index) => {
    const answer = answers[index]
    // A failed coin balance makes the whole read fail, while a token contract's own failure only
    // leaves its place undefined.
    if (isNative) return readQuantity({ name: 'balance', value: readResult(answer) })
    const balance = readContractAnswer({ name: 'balanceOf', answer })
    return typeof balance === 'bigint' ? balance : undefined
  })
}
