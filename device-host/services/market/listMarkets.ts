/*
 * Gathers tokens across the chains that have an exchange, for lists and for searches. Chains are
 * opened and described side by side, and the results are joined in the order of the chains. A
 * search goes through the traded tokens first, and turns to the chains themselves if nothing there
 * matches.
 */
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { Exchange } from '../../chains/Exchange'
import type { ServedChain } from '../../chains/gatherChains'
import type { CallContext } from '../Service'
import { readAddress } from '../wallet/readInput'
import { describeMarketTokens } from './describeMarketTokens'

type OpenMarket = { served: ServedChain; exchange: Exchange }

/** Those whose chain has an exchange. */
const openMarkets = async ({ chains }: Pick<CallContext, 'chains'>): Promise<OpenMarket[]> => {
  const open = chains
    .filter(({ hasExchange }) => hasExchange)
    .map(async (served) => ({ served, exchange: await (await served.open()).openExchange?.() }))
  // A chain may claim an exchange and still have no `openExchange`; it is dropped here, so that
  // callers need no check.
  return (await Promise.all(open)).flatMap(({ served, exchange }) => (exchange ? [{ served, exchange }] : []))
}

/** All that are traded anywhere. */
export const listTradedTokens = async ({
  chains,
  currency,
}: Pick<CallContext, 'chains' | 'currency'>): Promise<MarketTokenDetail[]> => {
  const found = (await openMarkets({ chains })).map(({ served, exchange }) =>
    describeMarketTokens({ served, exchange, contracts: exchange.tokens, currency }),
  )
  return (await Promise.all(found)).flat()
}

/** By name, symbol or address. Who names a contract gets to see it, also if nobody trades it. */
export const findTokens = async ({
  input: { keywords },
  chains,
  currency,
}: Pick<CallContext, 'input' | 'chains' | 'currency'>): Promise<MarketTokenDetail[]> => {
  const wanted = String(keywords ?? '')
    .trim()
    .toLowerCase()
  // Every name includes the empty string, so a blank search would otherwise match all tokens.
  if (!wanted) return []
  const tokens = await listTradedTokens({ chains, currency })
  const found = tokens.filter(
    ({ name, symbol, address }) =>
      [name, symbol].some((text) => text.toLowerCase().includes(wanted)) || address.toLowerCase() === wanted,
  )
  // One match is enough to skip the lookup of strangers.
  if (found.length > 0) return found
  const strangers = (await openMarkets({ chains })).map(async ({ served, exchange }) => {
    // Reads the keywords as they were typed, since `wanted` has lost its upper case.
    const contract = await readAddress({ chain: served, value: String(keywords).trim() })
    return contract ? describeMarketTokens({ served, exchange, contracts: [contract], currency }) : []
  })
  return (await Promise.all(strangers)).flat()
}
