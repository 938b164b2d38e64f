import type { Perps, PerpsTrade } from '../Perps'

/** Those made here, and those of the market whose price is followed. The oldest first. */
export const listTrades = (
  { books, histories }: Pick<Perps, 'books' | 'histories'>,
  coin: string,
): PerpsTrade[] =>
  [...(books.get(coin)?.trades ?? []), ...(histories.trades.get(coin) ?? [])].toSorted(
    (a, b) => a.time - b.time,
  )
