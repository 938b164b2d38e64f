import { readPastTime } from '@shared/helpers/readPastTime'
import type { MarketTokenTransaction } from '@shared/types/marketToken'

export type TradeList = {
  list: readonly MarketTokenTransaction[]
  /** Where the older ones begin. Empty at the end. */
  next: string
}

const without = (list: TradeList['list'], others: TradeList['list']) => {
  const ids = new Set(others.map(({ id }) => id))
  return list.filter(({ id }) => !ids.has(id))
}

/** Those that have just happened. */
export const addNewTrades = (known: TradeList, trades: TradeList['list']): TradeList => ({
  ...known,
  list: [...without(trades, known.list), ...known.list],
})

/** After a page with nothing new there would be no end. */
export const addOlderTrades = (known: TradeList, page: TradeList): TradeList => {
  const older = without(page.list, known.list)
  return { list: [...known.list, ...older], next: older.length > 0 ? page.next : '' }
}

/**
 * The first page anew. Where it doesn't reach back to what was known before it, a gap would stay: the list begins anew.
 * Live trades that it shares with the list don't count, since they come before it after a rest.
 */
export function renewTrades(known: TradeList | undefined, page: TradeList): TradeList {
  const [newest, oldest] = [page.list[0], page.list.at(-1)]
  if (!known || !newest || !oldest || !known.list.some(({ id }) => id === oldest.id)) return page
  const rest = without(known.list, page.list)
  // What lies within the page's time and isn't on it was taken back with its block.
  const newer = rest.filter(
    // One with a time that lies ahead would stay on top for ever.
    ({ timestamp }) => timestamp > newest.timestamp && readPastTime(timestamp) !== undefined,
  )
  const older = rest.filter(({ timestamp }) => timestamp < oldest.timestamp)
  return { list: [...newer, ...page.list, ...older], next: older.length > 0 ? known.next : page.next }
}
