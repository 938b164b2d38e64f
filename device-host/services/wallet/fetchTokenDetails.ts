import type { Call } from '../Service'
import { readPrices, withPrice } from '../readPrices'
import { findChain, readAccount, readTexts } from './readInput'

/** A node knows tokens by address only, so a search finds nothing by name. */
export const fetchTokenDetails: Call<'fetchTokenDetails'> = async ({ input, chains, currency }) => {
  const { keywords, contractList } = input
  const served = findChain({ input, chains })
  const account = await readAccount({ chain: served, input })
  const chain = await served.open()
  const contracts = typeof keywords === 'string' ? [keywords].filter(Boolean) : readTexts(contractList)
  const [details, prices] = await Promise.all([
    chain.readTokens({ contracts, account }),
    readPrices({ served, chains, currency }),
  ])
  return details.map((detail) => withPrice({ detail, prices }))
}
