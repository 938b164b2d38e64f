/*
 * Keys the host's rates by id; of duplicates the last wins.
 */
import type { Call } from '../Call'

export const fetchExchangeRates: Call<'fetchExchangeRates'> = async ({ exchangeRates }) =>
  Object.fromEntries(exchangeRates.map((rate) => [rate.id, rate]))
