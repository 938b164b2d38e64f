/*
 * Encrypts named texts with a single AES-GCM key before they reach the store that is passed in,
 * and decrypts them on the way back. The key is asked for on each read and write, and made when
 * the store has none. Names go to the store readable.
 */
import type { SecureItems } from '../ports/secureItems'

export type SealedItem = { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer }

type SealedItems = {
  getKey: () => Promise<CryptoKey | undefined>
  /** Stores a first key, or gives the one that another page stored meanwhile. */
  keepKey: (fresh: CryptoKey) => Promise<CryptoKey>
  get: (name: string) => Promise<SealedItem | undefined>
  put: (args: { name: string; item: SealedItem }) => Promise<unknown>
  remove: (name: string) => Promise<unknown>
}

/**
 * The false makes the key non-extractable: scripts can use it but not export its bytes.
 */
const newKey = () =>
  crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])

/** The item's name is sealed in with it, so that no item can be passed off as another. */
const cipher = ({ iv, name }: { iv: Uint8Array<ArrayBuffer>; name: string }) => ({
  name: 'AES-GCM',
  iv,
  additionalData: new TextEncoder().encode(name),
})

export function createSecureItems({ sealed }: { sealed: SealedItems }): SecureItems {
  // What keepKey gives back counts, not the fresh key: two pages that start together must share
  // one.
  const key = async () => (await sealed.getKey()) ?? sealed.keepKey(await newKey())
  return {
    isSupported: 'subtle' in crypto,
    // Undefined means that nothing is stored. Data that does not fit its key, name or IV makes
    // decrypt reject instead.
    get: async (name) => {
      const item = await sealed.get(name)
      if (!item) return undefined
      return new TextDecoder().decode(
        await crypto.subtle.decrypt(cipher({ iv: item.iv, name }), await key(), item.data),
      )
    },
    set: async ({ name, value }) => {
      // AES-GCM must not see one IV twice under the same key, so each write draws a new one and
      // stores it for decryption.
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const data = await crypto.subtle.encrypt(
        cipher({ iv, name }),
        await key(),
        new TextEncoder().encode(value),
      )
      await sealed.put({ name, item: { iv, data } })
    },
    remove: async (name) => {
      await sealed.remove(name)
    },
  }
}
