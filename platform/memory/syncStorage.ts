/*
 * Keeps values of several types in one Map, without promises. The typed getters check the stored
 * type and convert nothing: a key that holds 5 gives 5 from `getNumber` and undefined from
 * `getString`.
 */
import type { SyncStorage, SyncValue } from '../ports/syncStorage'

export function createMemorySyncStorage(): SyncStorage {
  const values = new Map<string, SyncValue>()
  return {
    set: (key, value) => void values.set(key, value),
    getString: (key) => {
      const value = values.get(key)
      return typeof value === 'string' ? value : undefined
    },
    getNumber: (key) => {
      const value = values.get(key)
      return typeof value === 'number' ? value : undefined
    },
    getBoolean: (key) => {
      const value = values.get(key)
      return typeof value === 'boolean' ? value : undefined
    },
    delete: (key) => void values.delete(key),
    clearAll: () => values.clear(),
    getAllKeys: () => [...values.keys()],
  }
}
