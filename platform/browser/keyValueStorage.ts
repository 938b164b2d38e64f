/*
 * Keeps strings under string keys in IndexedDB. Writes go through one helper that gathers them in
 * a single transaction, so that those of one call take effect together or not at all. Calls for a
 * single item hand their promise to settle, along with the caller's callback.
 */
import type { DBSchema } from 'idb'
import { settle } from '../common/settle'
import type { KeyValueStorage } from '../ports/keyValueStorage'
import { createDatabase } from './createDatabase'

type Schema = DBSchema & { values: { key: string; value: string } }

/**
 * Both ends belong to the range: "ab" finds "ab" and "abc", but not "ac".
 */
const beginningWith = (start: string) => IDBKeyRange.bound(start, `${start}\uffff`)

export function createKeyValueStorage(): KeyValueStorage {
  const open = createDatabase<Schema>({ name: 'KelvraKeyValues', stores: ['values'] })
  // The start waits for what is stored there. Until the code that reads it has come, the browser can open it.
  open().catch(() => undefined)

  const read = async (key: string) => (await (await open()).get('values', key)) ?? null

  const change = async (
    apply: (values: {
      put: (value: string, key: string) => void
      remove: (key: string) => void
      clear: () => void
    }) => void,
  ) => {
    const transaction = (await open()).transaction('values', 'readwrite', { durability: 'strict' })
    const { store } = transaction
    // A refused request also fails the transaction, and that is where it is reported.
    const quietly = (request: Promise<unknown>) => void request.catch(() => undefined)
    // The callback must make its requests at once, without awaiting anything: a transaction with
    // no request pending commits by itself.
    apply({
      put: (value, key) => quietly(store.put(value, key)),
      remove: (key) => quietly(store.delete(key)),
      clear: () => quietly(store.clear()),
    })
    await transaction.done
  }

  return {
    getItem: (key, tell) => settle({ work: read(key), tell }),
    setItem: (key, value, tell) => settle({ work: change((values) => values.put(value, key)), tell }),
    removeItem: (key, tell) => settle({ work: change((values) => values.remove(key)), tell }),
    clear: () => change((values) => values.clear()),
    getAllKeys: async (start = '') => (await open()).getAllKeys('values', beginningWith(start)),
    getAllItems: async (start) => {
      const { store } = (await open()).transaction('values')
      const range = beginningWith(start)
      // Both lists come sorted by key and from the same transaction, so the value at a position
      // belongs to the key there. Between two transactions a write could shift them.
      const [keys, values] = await Promise.all([store.getAllKeys(range), store.getAll(range)])
      return keys.map((key, at) => [key, values[at] ?? ''])
    },
    multiGet: async (keys) => {
      const { store } = (await open()).transaction('values')
      // All requests start together, which keeps the transaction open until the last is answered.
      // Missing keys stay in the result, with null.
      return Promise.all(
        keys.map(async (key): Promise<[string, string | null]> => [key, (await store.get(key)) ?? null]),
      )
    },
    multiSet: (pairs) => change((values) => pairs.forEach(([key, value]) => values.put(value, key))),
    multiRemove: (keys) => change((values) => keys.forEach(values.remove)),
  }
}
