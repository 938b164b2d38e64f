import { bech32 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Keys as texts, by NIP-19.

const { hexToBytes } = bytesHelpers

/** Nostr knows a public key by its x alone. */
export const toNostrKey = (publicKey: string): string => publicKey.slice(-64)

/** As people pass public keys on. */
export const writePublicKeyText = (publicKey: string): string =>
  bech32.encodeFromBytes('npub', hexToBytes(toNostrKey(publicKey)))

export const writePrivateKeyText = (privateKey: string): string =>
  bech32.encodeFromBytes('nsec', hexToBytes(privateKey))

export function checkIsPublicKeyText(text: string): boolean {
  try {
    const { prefix, bytes } = bech32.decodeToBytes(text)
    return prefix === 'npub' && bytes.length === 32
  } catch {
    return false
  }
}
