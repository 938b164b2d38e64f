/*
 * Looks the token up among the prices known for its chain, in the requested currency, and refuses
 * the request when there is no entry rather than answering with a price of zero.
 */
import type { Call } from '../Service'
import { readPrices } from '../readPrices'
import { findChain, refuse } from '../wallet/readInput'
import { readToken } from './readInput'

export const fetchLimitMarketPrice: Call<'fetchLimitMarketPrice'> = async ({ input, chains, currency }) => {
  const served = findChain({ input, chains })
  const contract = await readToken({ chain: served, value: input.tokenAddress })
  const found = (await readPrices({ served, chains, currency })).get(contract)
  return { price: found?.price.toFixed() ?? refuse('Nobody trades this token') }
}
