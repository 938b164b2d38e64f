/*
 * Pages through the trades of a token, newest first. The cursor is the id of the last trade that
 * the caller has seen, not an offset, so trades that arrive between two calls shift nothing.
 */
import type { Call } from '../Service'
import { describeTrades } from './describeTrades'
import { readPlace } from './readPlace'

export const fetchMarketTokenTransactions: Call<'fetchMarketTokenTransactions'> = async (context) => {
  const place = await readPlace(context)
  const [book] = await place.exchange.market.readBooks([place.token])
  const newestFirst = (book?.trades ?? []).toReversed()
  const { cursor, limit } = context.input
  // A cursor found at index 1 starts the page at 2; one that is not found gives -1 + 1 = 0.
  const start = cursor ? newestFirst.findIndex(({ id }) => id === cursor) + 1 : 0
  // What it ended with was taken back with its block: nobody knows what came before.
  if (cursor && start === 0) return { list: [], next: '' }
  const page = newestFirst.slice(start, start + (Number(limit) || 50))
  return {
    list: await describeTrades({ ...place, trades: page }),
    next: start + page.length < newestFirst.length ? (page.at(-1)?.id ?? '') : '',
  }
}
