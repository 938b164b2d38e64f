/*
 * Keeps sealed items and the key that seals them in two stores of one IndexedDB database. The
 * common code does the sealing and reaches the stores through the four functions given here.
 */
import type { DBSchema } from 'idb'
import { createSecureItems, type SealedItem } from '../common/createSecureItems'
import { createDatabase } from './createDatabase'

type Schema = DBSchema & {
  keys: { key: string; value: CryptoKey }
  items: { key: string; value: SealedItem }
}

/** The key can be used by this page but never read, also not by the page itself. */
export function createBrowserSecureItems() {
  const open = createDatabase<Schema>({ name: 'KelvraSecureItems', stores: ['keys', 'items'] })

  return createSecureItems({
    sealed: {
      getKey: async () => (await open()).get('keys', 'items'),
      keepKey: async (fresh) => {
        const transaction = (await open()).transaction('keys', 'readwrite', { durability: 'strict' })
        // Looking and adding share one transaction. If two pages bring a fresh key each, the later
        // one finds the earlier key, returns that and drops its own.
        const existing = await transaction.store.get('items')
        if (!existing) await transaction.store.put(fresh, 'items')
        await transaction.done
        return existing ?? fresh
      },
      get: async (name) => (await open()).get('items', name),
      put: async ({ name, item }) => {
        const transaction = (await open()).transaction('items', 'readwrite', { durability: 'strict' })
        // Waiting for the transaction too means that the item is committed, not just requested.
        await Promise.all([transaction.store.put(item, name), transaction.done])
      },
      remove: async (name) => (await open()).delete('items', name),
    },
  })
}
