/*
 * Joins what the chains offer for earning with prices, providers and words into ListedProduct
 * records. findProducts picks the chains asked for, listOfChain builds the records of each one
 * from readMarket and loadWords, and the request's other fields then narrow the result.
 * findProduct goes the same way but takes the first match, or throws a 404. A record carries its
 * own open earn and valueOf, so that later steps needn't look up the chain or its prices again.
 */
import type BigNumber from 'bignumber.js'
import type { EarnNetworkRecord, EarnProtocolRecord } from '@shared/types/earn'
import type { EarnToken } from '@shared/types/earnText'
import type { Earn, EarnProduct } from '../../chains/Earn'
import type { ServedChain } from '../../chains/gatherChains'
import { readPrices } from '../readPrices'
import type { TokenPrices } from '../readPrices'
import type { CallContext } from '../Service'
import { ServerError } from '../ServerError'
import { loadWords } from './loadWords'
import type { Words } from './loadWords'
import { findProvider } from './providers'
import type { ListedProvider } from './providers'

/** All that its answers need of a product. */
export type ListedProduct = {
  served: ServedChain
  earn: Earn
  product: EarnProduct
  provider: ListedProvider
  protocol: EarnProtocolRecord
  network: EarnNetworkRecord
  token: EarnToken
  /** By contract, also what it gives as a receipt or on top. */
  tokens: ReadonlyMap<string, EarnToken>
  /** In the page's currency. */
  valueOf: (amount: BigNumber, token: string) => BigNumber
  currency?: string
  words: Words
}

/** What an answer depends on, beside what it is about. */
type Context = Pick<CallContext, 'chains' | 'currency' | 'locale' | 'figureLocale'>

const readMarket = async ({
  served,
  chains,
  currency,
}: Context & { served: ServedChain }): Promise<{
  earn?: Earn
  prices: TokenPrices
}> => {
  const chain = await served.open()
  // A chain without openEarn leaves earn undefined, which listOfChain turns into an empty list.
  const [earn, prices] = await Promise.all([chain.openEarn?.(), readPrices({ served, chains, currency })])
  return { earn, prices }
}

const listOfChain = async ({
  served,
  ...context
}: Context & { served: ServedChain }): Promise<ListedProduct[]> => {
  const [{ earn, prices }, words] = await Promise.all([
    readMarket({ served, ...context }),
    loadWords(context),
  ])
  if (!earn) return []
  // Keyed by contract address, as product.token and the rewards of a position name their tokens. A
  // token without a price stays in the map with its price undefined.
  const tokens = new Map(
    earn.tokens.map((info) => [info.address, { info, price: prices.get(info.address)?.price.toFixed() }]),
  )
  const { id: networkId, name, logoURI } = served.network
  return earn.products.flatMap((product) => {
    const provider = findProvider(product.provider)
    const token = tokens.get(product.token)
    // A product is left out when its provider isn't in the providers list or its token isn't among
    // the chain's earn tokens.
    if (!provider || !token) return []
    return [
      {
        served,
        earn,
        product,
        provider,
        protocol: { providerDetail: provider.detail, vault: product.vault },
        network: { networkId, name, logoURI },
        token,
        tokens,
        // A contract without a price is worth 0, so sums over several tokens still work but count
        // nothing for it.
        valueOf: (amount: BigNumber, contract: string) => amount.times(prices.get(contract)?.price ?? 0),
        currency: context.currency,
        words,
      },
    ]
  })
}

/** All, or those that a request names by some of their fields. */
export const findProducts = async ({
  input: { networkId, provider, symbol, vault },
  chains,
  ...context
}: Context & Pick<CallContext, 'input'>): Promise<ListedProduct[]> => {
  // No networkId means every chain that has earn; an unknown one leaves no chain and so an empty
  // result.
  const asked = chains.filter(
    ({ hasEarn, network }) => hasEarn && (networkId === undefined || networkId === network.id),
  )
  const found = await Promise.all(asked.map((served) => listOfChain({ served, chains, ...context })))
  const askedProvider = findProvider(provider)
  // A provider that is named but unknown makes askedProvider undefined, which no listed provider
  // equals, so nothing is found. Symbols match in any case. Of the vault only the request's side
  // is put in lower case, so product.vault has to be in lower case already to match.
  return found.flat().filter(
    ({ product, provider: own, token }) =>
      (!provider || own === askedProvider) &&
      (!symbol || token.info.symbol.toLowerCase() === String(symbol).toLowerCase()) &&
      // Who names no vault means the provider's only one.
      (!vault || !product.vault || product.vault === String(vault).toLowerCase()),
  )
}

export const findProduct = async (context: Context & Pick<CallContext, 'input'>): Promise<ListedProduct> => {
  const { provider, symbol, networkId } = context.input
  // Provider and symbol are both required here, and without them no chain is opened. Where
  // networkId is missing, the first match in the order of the chains wins.
  const [found] = provider && symbol ? await findProducts(context) : []
  if (found) return found
  const message = `${String(provider)} doesn't take ${String(symbol)} on ${String(networkId)}`
  throw new ServerError({ code: 404, message })
}
