import type { Call } from '../Service'
import { findChain, readAccount } from '../wallet/readInput'
import { describeTokens } from './describeTokens'
import { readToken } from './readInput'

export const fetchSwapTokenDetail: Call<'fetchSwapTokenDetail'> = async ({ input, chains, currency }) => {
  const served = findChain({ input, chains })
  const [contract, account] = await Promise.all([
    readToken({ chain: served, value: input.contractAddress }),
    readAccount({ chain: served, input }),
  ])
  return describeTokens({ served, chains, contracts: [contract], account, currency })
}
