/*
 * Keeps string pairs in one Map that lives as long as the returned object. `getItem` and
 * `multiGet` give null for a missing key. The single-item methods pass their outcome to `settle`
 * together with the caller's `tell`.
 */
import { settle } from '../common/settle'
import type { KeyValueStorage } from '../ports/keyValueStorage'

export function createMemoryKeyValueStorage(): KeyValueStorage {
  const values = new Map<string, string>()
  const read = (key: string) => values.get(key) ?? null
  return {
    // The Map is read before `settle` is called, so a later write doesn't change this result.
    getItem: (key, tell) => settle({ work: Promise.resolve(read(key)), tell }),
    setItem: (key, value, tell) => {
      values.set(key, value)
      return settle({ work: Promise.resolve(), tell })
    },
    removeItem: (key, tell) => {
      values.delete(key)
      return settle({ work: Promise.resolve(), tell })
    },
    clear: async () => values.clear(),
    getAllKeys: async (start = '') => [...values.keys()].filter((key) => key.startsWith(start)).toSorted(),
    // Without a comparator, pairs are compared as their joined text, `key,value`.
    getAllItems: async (start) => [...values].filter(([key]) => key.startsWith(start)).toSorted(),
    multiGet: async (keys) => keys.map((key) => [key, read(key)]),
    multiSet: async (pairs) => pairs.forEach(([key, value]) => values.set(key, value)),
    multiRemove: async (keys) => keys.forEach((key) => values.delete(key)),
  }
}
