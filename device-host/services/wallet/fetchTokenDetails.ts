import type { Call } from '../Service'
import { findChain, readAccount, readTexts } from './readInput'

/** A node knows tokens by address only, so a search finds nothing by name. */
export const fetchTokenDetails: Call<'fetchTokenDetails'> = async ({ input, chains }) => {
  const { keywords, contractList } = input
  const served = findChain({ input, chains })
  const account = await readAccount({ chain: served, input })
  const chain = await served.open()
  const contracts = typeof keywords === 'string' ? [keywords].filter(Boolean) : readTexts(contractList)
  return chain.readTokens({ contracts, account })
}
