import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketTokenDetail, MarketTokenList } from '@shared/types/marketToken'

/** Rows of a list, from the first one to before the end. */
export type RowRange = { first: number; end: number }

/** The smallest page that holds all these rows: of two pages, a token could change its place and be missing. */
export function findPage({ first, end }: RowRange, leastLimit: number): { page: number; limit: number } {
  let limit = Math.max(leastLimit, end - first)
  while (Math.floor(first / limit) < Math.floor((end - 1) / limit)) limit += 1
  return { page: Math.floor(first / limit) + 1, limit }
}

/**
 * Puts a page into the list that is known. Who has come into the page leaves his former place to one who has left it, so
 * that nobody is missing or there twice, and no row moves that isn't on the page.
 */
export function putPage(
  known: readonly MarketTokenDetail[],
  { list, total }: MarketTokenList,
  { page, limit }: { page: number; limit: number },
): MarketTokenList {
  const keyOf = ({ networkId, address }: MarketTokenDetail) =>
    getWatchListKey({ chainId: networkId, contractAddress: address })
  const first = Math.min((page - 1) * limit, known.length)
  const onPage = new Set(list.map(keyOf))
  const gone = known.slice(first, first + list.length).filter((token) => !onPage.has(keyOf(token)))
  const keep = (tokens: readonly MarketTokenDetail[]) =>
    tokens.flatMap((token) => (onPage.has(keyOf(token)) ? gone.splice(0, 1) : [token]))
  const before = keep(known.slice(0, first))
  const after = keep(known.slice(first + list.length))
  // Those whose place is further down. After the last row they come with the next page.
  const rest = after.length > 0 ? gone : []
  const length = Math.max(total, first + list.length)
  return { list: [...before, ...list, ...rest, ...after].slice(0, length), total }
}
