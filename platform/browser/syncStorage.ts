/*
 * Keeps texts, numbers and booleans as JSON in a web storage, under prefixed keys. The prefix is
 * added on the way in and cut off on the way out, so callers never see it.
 */
import type { SyncStorage, SyncValue } from '../ports/syncStorage'

/** Other libraries keep values in the same place; only keys with this prefix are ours. */
const prefix = 'kelvra:'

function parse(text: string | null): unknown {
  try {
    // A missing key and a text that isn't JSON both read as undefined.
    return text === null ? undefined : JSON.parse(text)
  } catch {
    return undefined
  }
}

export function createSyncStorage({ storage }: { storage: Storage }): SyncStorage {
  const read = (key: string) => parse(storage.getItem(prefix + key))
  const getAllKeys = () =>
    Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '')
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length))
  const remove = (key: string) => storage.removeItem(prefix + key)

  return {
    set: (key: string, value: SyncValue) => storage.setItem(prefix + key, JSON.stringify(value)),
    getString: (key) => {
      const value = read(key)
      // A value of another type counts as missing: after set('a', 1), getString('a') is undefined
      // and getNumber('a') is 1.
      return typeof value === 'string' ? value : undefined
    },
    getNumber: (key) => {
      const value = read(key)
      return typeof value === 'number' ? value : undefined
    },
    getBoolean: (key) => {
      const value = read(key)
      return typeof value === 'boolean' ? value : undefined
    },
    delete: remove,
    // The keys are all gathered before the first one goes, because removing shifts the indexes
    // that storage.key counts by.
    clearAll: () => getAllKeys().forEach(remove),
    getAllKeys,
  }
}
