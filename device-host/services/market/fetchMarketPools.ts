/*
 * Lists the pools that hold one token, each with its liquidity and what went through it in the
 * last day. One read of the token's book gives both pools and trades, and a second read gives the
 * symbols from which the pool names are put together. Amounts stay in dollars until they are
 * written out in the asked currency.
 */
import BigNumber from 'bignumber.js'
import { dollarIn } from '../currencies'
import type { Call } from '../Service'
import { openExchange, readToken } from '../swap/readInput'

const day = 86_400

/** Those that have the token. */
export const fetchMarketPools: Call<'fetchMarketPools'> = async ({ input, chains, currency }) => {
  const { served, exchange } = await openExchange({ input, chains, field: 'network' })
  const token = await readToken({ chain: served, value: input.query })
  const [book] = await exchange.market.readBooks([token])
  if (!book) return []
  const dollar = dollarIn(currency)
  const contracts = [...new Set(book.pools.flatMap(({ tokens }) => tokens))]
  const known = await (await served.open()).readTokens({ contracts })
  const symbolOf = (contract: string) =>
    known.find(({ info }) => info.address === contract)?.info.symbol ?? ''
  return book.pools.map(({ address, tokens, provider, liquidity }) => {
    // The day ends at the book's own `now`, not at the clock of the host.
    const trades = book.trades.filter(({ pool, time }) => pool === address && time > book.now - day)
    // The leading 0 matters for a pool without trades: a sum of no arguments is NaN.
    const volume = BigNumber.sum(0, ...trades.map(({ value }) => value))
    return {
      address,
      name: tokens.map(symbolOf).join(' / '),
      provider: provider.providerName,
      logoUrl: provider.providerLogo ?? '',
      liquidity: liquidity.times(dollar).toFixed(),
      volume24h: volume.times(dollar).toFixed(),
      trade24hCount: trades.length,
    }
  })
}
