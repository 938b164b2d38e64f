import type { DBSchema } from 'idb'
import { hostKeyPath } from '../ports/hostProtocol'
import { createDatabase } from './createDatabase'

type Schema = DBSchema & { keys: { key: string; value: CryptoKey } }

/**
 * The key that lets this browser in at the device host. The page can use it and never read it: another program that
 * answers at this address while the host is away finds nothing to take along.
 */
export const createHostKey = ({ name }: { name: string }) => {
  const open = createDatabase<Schema>({ name: 'KelvraDeviceHost', stores: ['keys'] })

  /** Where nothing can be stored, it lets in until the page is closed. */
  const store = (key: CryptoKey) =>
    open()
      .then((database) => database.put('keys', key, name))
      .catch(() => undefined)

  const buy = async (code: string): Promise<CryptoKey | undefined> => {
    const reply = await fetch(hostKeyPath, { method: 'POST', body: code })
    if (!reply.ok) return undefined
    const algorithm = { name: 'HMAC', hash: 'SHA-256' }
    const key = await crypto.subtle.importKey('raw', await reply.arrayBuffer(), algorithm, false, ['sign'])
    await store(key)
    return key
  }

  const find = async () => {
    const code = location.hash.slice(1)
    const kept = await open()
      .then((database) => database.get('keys', name))
      .catch(() => undefined)
    const key = kept ?? (code ? await buy(code).catch(() => undefined) : undefined)
    // The code is no business of the pages or their history.
    if (code) history.replaceState(history.state, '', location.pathname)
    return key
  }

  // The app's own service worker controls no page. Another one would see what the key brings; the start removes it first.
  const isWatched = Boolean(navigator.serviceWorker?.controller)
  const key = isWatched ? Promise.resolve(undefined) : find()
  return {
    storeAgain: async (): Promise<void> => {
      const found = await key
      if (found) await store(found)
    },
    answer: async (challenge: string): Promise<string | undefined> => {
      const found = await key
      if (!found) return undefined
      const answer = await crypto.subtle.sign('HMAC', found, new TextEncoder().encode(challenge))
      return Array.from(new Uint8Array(answer), (byte) => byte.toString(16).padStart(2, '0')).join('')
    },
  }
}
