/*
 * Gathers the history of one account, or of several across networks, into one page. Each owner's
 * chain and prices are read side by side, the fees and tokens are priced per network, and the
 * parts are then merged by time.
 */
import { readPrices } from '../readPrices'
import type { Call } from '../Service'
import { priceFee, priceTokens } from './priceHistory'
import { openAccount, readOwners } from './readInput'

/** As many as the app keeps of an account. */
const limit = 50

export const fetchHistory: Call<'fetchHistory'> = async (context) => {
  const { input, chains } = context
  const { tokenAddress, allNetworkAccounts } = input
  const token = typeof tokenAddress === 'string' ? tokenAddress : undefined
  // A single account that can't be opened fails the call; in a list it is skipped.
  const owners = Array.isArray(allNetworkAccounts)
    ? await readOwners({ inputs: allNetworkAccounts, chains })
    : [await openAccount({ input, chains })]
  const parts = await Promise.all(
    owners.map(async ({ served, account }) => {
      const chain = await served.open()
      const [history, prices] = await Promise.all([
        chain.readHistory({ account, tokenAddress: token, limit }),
        readPrices({ ...context, served }),
      ])
      const { data, tokens } = history
      return {
        ...history,
        data: data.map((tx) => priceFee({ tx, prices })),
        tokens: priceTokens({ tokens, prices }),
      }
    }),
  )
  const newestFirst = parts
    .flatMap(({ data }) => data)
    .sort((a, b) => (b.timestamp ?? 0) - (a.timestamp ?? 0))
  // Two accounts with 30 entries each make 60: 50 are returned and hasMore is true, even if
  // neither chain has more.
  return {
    data: newestFirst.slice(0, limit),
    tokens: Object.assign({}, ...parts.map(({ tokens }) => tokens)),
    nfts: Object.assign({}, ...parts.map(({ nfts }) => nfts)),
    addressMap: {},
    hasMore: newestFirst.length > limit || parts.some(({ hasMore }) => hasMore),
  }
}
