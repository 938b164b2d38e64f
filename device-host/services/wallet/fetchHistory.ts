import type { ServedChain } from '../../chains/gatherChains'
import type { ChainAccount } from '../../chains/LocalChain'
import { readFields } from '../../readFields'
import { readPrices } from '../readPrices'
import type { Call } from '../Service'
import { priceFee, priceTokens } from './priceHistory'
import { openAccount, readAccount } from './readInput'

/** As many as the app keeps of an account. */
const limit = 50

type Owner = { served: ServedChain; account: ChainAccount }

/** Over all networks, the accounts on those that others serve are left out. */
const readOwners = async ({ input, chains }: Parameters<Call<'fetchHistory'>>[0]): Promise<Owner[]> => {
  if (!Array.isArray(input.allNetworkAccounts)) return [await openAccount({ input, chains })]
  const owners = input.allNetworkAccounts.map(readFields).map(async (fields) => {
    const served = chains.find(({ network }) => network.id === fields.networkId)
    const account = served && (await readAccount({ chain: served, input: fields }))
    return served && account ? [{ served, account }] : []
  })
  return (await Promise.all(owners)).flat()
}

export const fetchHistory: Call<'fetchHistory'> = async (context) => {
  const { tokenAddress } = context.input
  const token = typeof tokenAddress === 'string' ? tokenAddress : undefined
  const owners = await readOwners(context)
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
  return {
    data: newestFirst.slice(0, limit),
    tokens: Object.assign({}, ...parts.map(({ tokens }) => tokens)),
    nfts: Object.assign({}, ...parts.map(({ nfts }) => nfts)),
    addressMap: {},
    hasMore: newestFirst.length > limit || parts.some(({ hasMore }) => hasMore),
  }
}
