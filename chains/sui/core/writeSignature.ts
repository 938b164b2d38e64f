import { messageWithIntent } from '@mysten/sui/cryptography'
import type { IntentScope } from '@mysten/sui/cryptography'
import { ed25519 } from '@noble/curves/ed25519.js'
import { blake2b } from '@noble/hashes/blake2.js'
import { base64 } from '@scure/base'
import { SignedOtherwiseError } from '@shared/errors'

// Signatures by Sui's documentation on transaction authentication.

/** Tells the kinds of keys apart, in addresses, keys and signatures. */
export const ED25519_FLAG = 0

export const hashForSuiKey = (bytes: Uint8Array): Uint8Array => blake2b(bytes, { dkLen: 32 })

/**
 * Whoever has the key signs: the app or a device. The signature comes with its key, as the network wants it. Refuses one
 * of another key, or under something else.
 */
export async function writeSignature({
  intent,
  bytes,
  publicKey,
  sign,
}: {
  /** Stands before the bytes, so that no message can be taken for a transaction. */
  intent: IntentScope
  bytes: Uint8Array
  publicKey: Uint8Array
  sign: (question: { message: Uint8Array; hash: Uint8Array }) => Uint8Array | Promise<Uint8Array>
}): Promise<string> {
  const message = messageWithIntent(intent, bytes)
  const hash = hashForSuiKey(message)
  const signature = await sign({ message, hash })
  if (signature.length !== 64 || !ed25519.verify(signature, hash, publicKey)) {
    throw new SignedOtherwiseError('The signature isn’t that of the account')
  }
  return base64.encode(Uint8Array.from([ED25519_FLAG, ...signature, ...publicKey]))
}
