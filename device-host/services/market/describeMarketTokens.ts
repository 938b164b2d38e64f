/*
 * Gathers what the market shows of tokens: their names from the chain, and prices, pools, supply
 * and holders from the exchange. The chain is asked first, since only contracts it knows as tokens
 * are looked up on the exchange.
 */
import BigNumber from 'bignumber.js'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { Exchange } from '../../chains/Exchange'
import type { ServedChain } from '../../chains/gatherChains'
import { dollarIn } from '../currencies'
import { measureActivity } from './measureActivity'

/** Those of the contracts that are tokens, also if nobody trades them. The empty one is the chain's coin. */
export const describeMarketTokens = async ({
  served,
  exchange: { market },
  contracts,
  currency,
}: {
  served: ServedChain
  exchange: Exchange
  contracts: readonly string[]
  currency?: string
}): Promise<MarketTokenDetail[]> => {
  const dollar = dollarIn(currency)
  const chain = await served.open()
  const found = await chain.readTokens({ contracts: [...contracts] })
  // Books, supplies and holders are all asked for in this order, so a token's place in found is
  // its place in each of them. The places in contracts may differ, as some can be missing from
  // found.
  const tokens = found.map(({ info }) => info.address)
  const [books, supplies, holders] = await Promise.all([
    market.readBooks(tokens),
    Promise.all(tokens.map(market.readSupply)),
    Promise.all(tokens.map(market.listHolders)),
  ])
  return found.flatMap(({ info }, place) => {
    const book = books[place]
    if (!book) return []
    const price = book.prices.at(-1)?.price.times(dollar)
    // A token without a price has no market cap either.
    const marketCap = price && supplies[place]?.times(price).toFixed()
    const firstTrade = book.trades[0]
    // The leading 0 gives a token without pools a liquidity of zero, as a sum of nothing would be
    // no number.
    const liquidity = BigNumber.sum(0, ...book.pools.map((pool) => pool.liquidity)).times(dollar)
    return {
      networkId: info.networkId,
      address: info.address,
      isNative: info.isNative,
      name: info.name,
      symbol: info.symbol,
      decimals: info.decimals,
      logoUrl: info.logoURI,
      price: price?.toFixed(),
      liquidity: liquidity.toFixed(),
      marketCap,
      fdv: marketCap,
      holders: holders[place]?.length ?? 0,
      firstTradeTime: firstTrade && firstTrade.time * 1000,
      lastUpdated: book.now * 1000,
      ...measureActivity({ book, dollar }),
    }
  })
}
