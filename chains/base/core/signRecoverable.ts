import { secp256k1 } from '@noble/curves/secp256k1.js'

/** Two numbers, and which of the keys that fit them it is. */
export function signRecoverable({ digest, key }: { digest: Uint8Array; key: Uint8Array }): Uint8Array {
  const options = { prehash: false, format: 'recovered' } as const
  const [recovery = 0, ...signature] = secp256k1.sign(digest, key, options)
  return Uint8Array.of(...signature, recovery)
}
