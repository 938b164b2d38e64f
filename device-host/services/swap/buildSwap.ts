/*
 * Turns an accepted quote into something to sign: the wish is read afresh from the request, handed
 * to the exchange with the chosen provider and the quote's own context, and the result's prices
 * are shown in the user's currency.
 */
import { ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import type { Call } from '../Service'
import { showIn } from './fetchSwapQuotes'
import { openExchange, readWish } from './readInput'

/** Whatever the quote began with, what the user agreed to pay is paid. */
export const buildSwap: Call<'buildSwap'> = async (context) => {
  const { input, chains, currency } = context
  const { served, exchange } = await openExchange({ input, chains, field: 'fromNetworkId' })
  // The kind comes after the spread so that it replaces the request's own, even for a quote that
  // began as a purchase.
  const wish = await readWish({ ...context, input: { ...input, kind: ESwapQuoteKind.SELL }, chain: served })
  const built = await exchange.buildSwap({
    ...wish,
    provider: String(input.provider),
    offer: input.quoteResultCtx,
  })
  return { ...built, result: showIn({ currency, quote: built.result }) }
}
