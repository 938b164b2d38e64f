/*
 * Answers the calls that list what can be earned. findOffers pairs each product with its current
 * terms; fetchEarnProtocols gives these one by one, while the assets and recommendations go
 * through groupByToken first, which makes one entry per token. The first offer of a group supplies
 * the rate shown, and describePlaces names all the places of the group. Recommendations also say
 * what the user's accounts hold of the token.
 */
import BigNumber from 'bignumber.js'
import { EAvailableAssetsTypeEnum } from '@shared/endpoints/serverEnums'
import type { EarnAccountParam, EarnRecommendedToken } from '@shared/types/earn'
import type { EarnTerms } from '../../chains/Earn'
import { isRecord } from '../../readFields'
import type { Call, CallContext } from '../Service'
import { readAddress } from '../wallet/readInput'
import { describeRate } from './describeRate'
import { findProducts } from './findProducts'
import type { ListedProduct } from './findProducts'
import { formatRoughly } from './format'

type Offer = { listed: ListedProduct; terms: EarnTerms }

const findOffers = async (context: CallContext): Promise<Offer[]> => {
  const products = await findProducts(context)
  // Terms are read for all products at once, and a single failed read rejects the whole call.
  return Promise.all(
    products.map(async (listed) => ({ listed, terms: await listed.earn.readTerms(listed.product) })),
  )
}

/** One for each token, with what pays the most first. */
const groupByToken = (offers: Offer[]): [Offer, ...Offer[]][] => {
  const groups = new Map<string, [Offer, ...Offer[]]>()
  // Sorting comes before grouping, and both results rest on it: each group starts with its best
  // rate, and the groups follow each other by that rate, as a Map keeps the order of insertion.
  // Rates of 3 for A, 5 for B and 4 for A give B with 5, then A with 4 and 3. Rates that can't be
  // compared count as equal.
  for (const offer of offers.toSorted((a, b) => b.terms.rate.comparedTo(a.terms.rate) ?? 0)) {
    const { info } = offer.listed.token
    // The network belongs in the key, since the same contract address on two chains means two
    // tokens.
    const key = `${info.networkId} ${info.address}`
    const group = groups.get(key)
    if (group) group.push(offer)
    else groups.set(key, [offer])
  }
  return [...groups.values()]
}

const describePlaces = (offers: Offer[]) =>
  offers.map(({ listed: { network, product } }) => ({
    networkId: network.networkId,
    provider: product.provider,
    vault: product.vault,
  }))

export const fetchEarnProtocols: Call<'fetchEarnProtocols'> = async (context) => {
  const offers = await findOffers(context)
  return {
    protocols: offers.map(({ listed, terms }) => {
      const { network, product, provider, valueOf } = listed
      return {
        network: { ...network, name: network.name ?? '' },
        provider: {
          ...describeRate({ listed, terms }),
          name: product.provider,
          logoURI: provider.detail.logoURI,
          type: provider.type,
          totalFiatValue: valueOf(terms.total, product.token).toFixed(),
          vault: product.vault,
        },
      }
    }),
  }
}

const isStable = ({ listed: { token } }: Offer) => !token.info.isNative

export const fetchEarnAvailableAssets: Call<'fetchEarnAvailableAssets'> = async (context) => {
  const { type } = context.input
  // The input is emptied so that findProducts filters nothing: each asset has to show all its
  // places, whatever else the request names. The type was read before and is applied at the end,
  // to the finished assets.
  const groups = groupByToken(await findOffers({ ...context, input: {} }))
  return {
    assets: groups
      .map((offers) => {
        const [best] = offers
        const { info } = best.listed.token
        return {
          ...describeRate(best),
          symbol: info.symbol,
          name: info.name,
          logoURI: info.logoURI,
          type: isStable(best) ? EAvailableAssetsTypeEnum.StableCoins : EAvailableAssetsTypeEnum.NativeTokens,
          protocols: describePlaces(offers),
        }
      })
      .filter((asset) => !type || type === EAvailableAssetsTypeEnum.All || type === asset.type),
  }
}

const readAccounts = (value: unknown): Partial<EarnAccountParam>[] =>
  Array.isArray(value) ? value.filter(isRecord) : []

/** What the accounts have of a token that could be deposited. */
const readAvailable = async ({
  listed: { served, product },
  accounts,
}: {
  listed: ListedProduct
  accounts: Partial<EarnAccountParam>[]
}): Promise<BigNumber | undefined> => {
  // The first account on the product's network counts; further ones on the same network aren't
  // added up.
  const account = accounts.find(({ networkId }) => networkId === served.network.id)
  const address = await readAddress({ chain: served, value: account?.accountAddress })
  // Undefined leaves the available text out altogether, unlike a balance of zero, which is still
  // written as a figure.
  if (!address) return undefined
  const chain = await served.open()
  const [detail] = await chain.readTokens({ contracts: [product.token], account: { address } })
  // A token that the chain reports no balance for counts as zero.
  return new BigNumber(detail?.balanceParsed ?? 0)
}

/**
 * Serves both fetchEarnRecommendations and fetchEarnAccountAssets, which answer alike.
 */
const recommend = async (context: CallContext): Promise<(EarnRecommendedToken & { networkId: string })[]> => {
  // Accounts have to come from the original input, as findOffers below gets an empty one. Anything
  // but an array gives no accounts, and entries that aren't records are dropped.
  const accounts = readAccounts(context.input.accounts)
  const groups = groupByToken(await findOffers({ ...context, input: {} }))
  return Promise.all(
    groups.map(async (offers) => {
      const [{ listed, terms }] = offers
      const { info } = listed.token
      // Asked once per group, for the token of its best offer; the others in the group share that
      // token and network.
      const available = await readAvailable({ listed, accounts })
      return {
        ...describeRate({ listed, terms }),
        networkId: listed.network.networkId,
        symbol: info.symbol,
        logoURI: info.logoURI,
        available: available && {
          text: listed.words.say('available', {
            amount: `${formatRoughly(available, listed.words)} ${info.symbol}`,
          }),
        },
        protocols: describePlaces(offers),
      }
    }),
  )
}

export const fetchEarnRecommendations: Call<'fetchEarnRecommendations'> = async (context) => ({
  tokens: await recommend(context),
})

export const fetchEarnAccountAssets: Call<'fetchEarnAccountAssets'> = async (context) => ({
  tokens: await recommend(context),
})
