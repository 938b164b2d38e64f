/*
 * Reads tokens with their prices, either from a list of contracts or by taking the search text as
 * a contract.
 */
import { allNetworksId } from '../allNetworksId'
import type { Call } from '../Service'
import { readPrices, withPrice } from '../readPrices'
import { findChain, readAccount, readTexts } from './readInput'

/** A node knows tokens by address only, so a search finds nothing by name. */
export const fetchTokenDetails: Call<'fetchTokenDetails'> = async ({ input, chains, currency }) => {
  const { keywords, contractList, networkId } = input
  const isSearch = typeof keywords === 'string'
  // An empty search leaves no contracts, rather than an empty one, which would mean the chain's
  // coin.
  const contracts = isSearch ? [keywords].filter(Boolean) : readTexts(contractList)
  // Only a search may span all networks; a contract list needs one that is served here, or
  // findChain throws.
  const asked = isSearch && networkId === allNetworksId ? chains : [findChain({ input, chains })]
  const found = await Promise.all(
    asked.map(async (served) => {
      const account = await readAccount({ chain: served, input })
      const chain = await served.open()
      const [details, prices] = await Promise.all([
        chain.readTokens({ contracts, account }),
        readPrices({ served, chains, currency }),
      ])
      return details.map((detail) => withPrice({ detail, prices }))
    }),
  )
  return found.flat()
}
