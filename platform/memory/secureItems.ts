/*
 * Backs `createSecureItems` with a Map of sealed items and one key, both held only in memory.
 */
import { createSecureItems, type SealedItem } from '../common/createSecureItems'

export function createMemorySecureItems() {
  const items = new Map<string, SealedItem>()
  let key: CryptoKey | undefined
  return createSecureItems({
    sealed: {
      getKey: async () => key,
      // The first key wins: a later `fresh` is dropped and the kept one returned.
      keepKey: async (fresh) => (key ??= fresh),
      get: async (name) => items.get(name),
      put: async ({ name, item }) => items.set(name, item),
      remove: async (name) => items.delete(name),
    },
  })
}
