/*
 * Asks a network's exchange for quotes, either one for a limit order or those of its providers for
 * a swap, drops the providers the user has denied and converts token prices from dollars. The
 * conversion is shared with the building of swaps, so both show prices alike.
 */
import BigNumber from 'bignumber.js'
import { EProtocolOfExchange } from '@shared/endpoints/serverEnums'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { dollarIn } from '../currencies'
import type { Call } from '../Service'
import { openExchange, readDecimal, readWish } from './readInput'

/**
 * A token without a price stays without one. At 0.9 to the dollar, a price of 2 becomes 1.8.
 * Amounts are left alone.
 */
const priceIn =
  (currency: string | undefined) =>
  (token: SwapToken): SwapToken => ({
    ...token,
    price: token.price && new BigNumber(token.price).times(dollarIn(currency)).toFixed(),
  })

/** The exchange tells prices in dollars. */
export const showIn = ({
  currency,
  quote,
}: {
  currency?: string
  quote: SwapQuoteResult
}): SwapQuoteResult => {
  const show = priceIn(currency)
  return { ...quote, fromTokenInfo: show(quote.fromTokenInfo), toTokenInfo: show(quote.toTokenInfo) }
}

/** A week, unless the user says otherwise. */
const defaultLifetime = 7 * 24 * 3600

/**
 * A missing, unreadable or zero expiration falls back to the default, and fractions of a second
 * are cut off.
 */
const readOrderTerms = (input: Record<string, unknown>) => ({
  price: readDecimal(input.userMarketPriceRate),
  lifetime: Math.floor(Number(input.expirationTime)) || defaultLifetime,
  isPartial: String(input.limitPartiallyFillable) === 'true',
})

export const fetchSwapQuotes: Call<'fetchSwapQuotes'> = async (context) => {
  const { input, chains, currency } = context
  const { served, exchange } = await openExchange({ input, chains, field: 'fromNetworkId' })
  const wish = await readWish({ ...context, chain: served })
  // A comma-separated list of providers. They are left out only after the exchange has answered.
  const denied = String(input.denySingleSwapProvider ?? '').split(',')
  const isOrder = input.protocol === EProtocolOfExchange.LIMIT
  const quotes = isOrder
    ? [await exchange.quoteOrder({ ...wish, ...readOrderTerms(input) })]
    : await exchange.quoteSwap(wish)
  return quotes
    .filter(({ info }) => !denied.includes(info.provider))
    .map((quote) => showIn({ currency, quote }))
}
