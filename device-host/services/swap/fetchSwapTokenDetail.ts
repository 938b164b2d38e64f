/*
 * Describes the tokens named in a comma-separated list, with the account's balances. Addresses and
 * account are read side by side, and what turns out to be no token is missing from the answer.
 */
import type { Call } from '../Service'
import { findChain, readAccount } from '../wallet/readInput'
import { describeTokens } from './describeTokens'
import { readToken } from './readInput'

export const fetchSwapTokenDetail: Call<'fetchSwapTokenDetail'> = async ({ input, chains, currency }) => {
  const served = findChain({ input, chains })
  const [contracts, account] = await Promise.all([
    Promise.all(
      String(input.contractAddress ?? '')
        .split(',')
        .map((value) => readToken({ chain: served, value })),
    ),
    readAccount({ chain: served, input }),
  ])
  return describeTokens({ served, chains, contracts, account, currency })
}
