/*
 * Turns a site's calls into requests to the wallet: each request goes through one helper, which
 * has refuseWithCode shape its failures. In the other direction, whatever event the wallet sends
 * becomes accountChanged for the site's listeners.
 */
import { createEmitter } from '@bridge/createEmitter'
import type { NostrEvent } from '@bridge/nostrMessages'
import type { Ask } from '../connectWallet'
import { refuseWithCode } from '../refuseWithCode'

type Events = { accountChanged: void }
type Listener = () => void

/** A key of Nostr in the way of NIP-07. */
export function createNostrProvider({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: NostrEvent) => void) => void
}) {
  const events = createEmitter<Events>()
  // The event's content is dropped, so a listener has to call getPublicKey to learn the new key.
  onEvent(() => events.emit('accountChanged', undefined))
  const call = (method: string, params?: unknown) => ask({ method, params }).catch(refuseWithCode)
  const encrypt = (pubkey: string, plaintext: string) => call('encrypt', { pubkey, plaintext })
  const decrypt = (pubkey: string, ciphertext: string) => call('decrypt', { pubkey, ciphertext })
  return {
    getPublicKey: () => call('getPublicKey'),
    getRelays: () => call('getRelays'),
    // The event travels inside an object, while signSchnorr passes its hash bare.
    signEvent: (event: unknown) => call('signEvent', { event }),
    /** A hash. */
    signSchnorr: (hash: string) => call('signSchnorr', hash),
    nip04: { encrypt, decrypt },
    on: (name: keyof Events, listener: Listener) => events.on(name, listener),
    off: (name: keyof Events, listener: Listener) => events.off(name, listener),
  }
}
