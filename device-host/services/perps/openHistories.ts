/*
 * Rebuilds each user's history from a store whose keys sort by age, then takes every new entry
 * into memory at once and into a batch that waits for save. Loading and adding share one path, so
 * a restart gives the same lists. The store is read through before anything can be added, since
 * that reading also finds the last entry number.
 */
import type { UserFillsResponse, UserNonFundingLedgerUpdatesResponse } from '@nktkas/hyperliquid/api/info'
import { BigNumber } from 'bignumber.js'
import type { Home } from '../Service'
import { packState, unpackState } from './packState'
import type { Histories, OrderRecord, PerpsState } from './Perps'

type Entry =
  | { kind: 'fill'; user: string; entry: UserFillsResponse[number] }
  | { kind: 'ledger'; user: string; entry: UserNonFundingLedgerUpdatesResponse[number] }
  | { kind: 'order'; user: string; entry: OrderRecord }

const addTo = <Item>(lists: Map<string, Item[]>, user: string, item: Item) => {
  const list = lists.get(user)
  if (list) list.push(item)
  else lists.set(user, [item])
}

/** Both sides of a trade tell of it, one right after the other. */
const addTrade = (trades: Histories['trades'], { coin, tid, time, px, sz }: UserFillsResponse[number]) => {
  // Only the coin's latest trade is compared, so the second side counts as known just while no
  // other trade of that coin came between.
  if (trades.get(coin)?.at(-1)?.tid === tid) return
  const [price, amount] = [new BigNumber(px), new BigNumber(sz)]
  const value = price.times(amount)
  addTo(trades, coin, { tid, time: Math.floor(time / 1000), priceBefore: price, price, amount, value })
}

/** What has happened, and what has become of it: both get into the store together. */
export const openHistories = async ({ openStore }: Pick<Home, 'openStore'>) => {
  const store = await openStore<string>('perps')
  const histories: Histories = { fills: new Map(), ledger: new Map(), trades: new Map(), orders: new Map() }
  let unsaved = new Map<string, string>()
  let lastNumber = 0

  const take = (change: Entry) => {
    const { kind, user, entry } = change
    if (kind === 'fill') {
      addTo(histories.fills, user, entry)
      addTrade(histories.trades, entry)
    } else if (kind === 'ledger') addTo(histories.ledger, user, entry)
    else {
      const orders = histories.orders.get(user) ?? new Map<number, OrderRecord>()
      // A later status replaces the earlier one of the same order.
      histories.orders.set(user, orders.set(entry.order.oid, entry))
    }
  }

  // "!" is the character right after the space, so this range holds all keys that begin with
  // "entry ".
  for (const { value } of store.getRange({ start: 'entry ', end: 'entry!' })) {
    lastNumber += 1
    take(unpackState<Entry>(value))
  }
  for (const { value } of store.getRange({ start: 'order ', end: 'order!' })) take(unpackState<Entry>(value))
  const kept = store.get('state')

  return {
    histories,
    state: kept === undefined ? undefined : unpackState<PerpsState>(kept),
    add: (change: Entry) => {
      take(change)
      // Padding makes the order of texts that of numbers: 9 would otherwise sort after 10. An
      // order's key is its id, so its newest status overwrites the last.
      const key =
        change.kind === 'order'
          ? `order ${String(change.entry.order.oid).padStart(12, '0')}`
          : `entry ${String((lastNumber += 1)).padStart(12, '0')}`
      unsaved.set(key, packState(change))
    },
    hasNews: () => unsaved.size > 0,
    save: async (state: PerpsState) => {
      const text = packState(state)
      // Taken in the same step as the state's text, before any waiting: what is added during the
      // write belongs to the next save.
      const entries = unsaved
      unsaved = new Map()
      try {
        await store.transaction(() => {
          for (const [key, value] of entries) void store.put(key, value)
          void store.put('state', text)
        })
      } catch (error) {
        // What came meanwhile goes last, so that a newer status of an order wins over the one that
        // failed to be written.
        unsaved = new Map([...entries, ...unsaved])
        throw error
      }
    },
  }
}
