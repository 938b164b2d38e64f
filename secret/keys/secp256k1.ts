import { secp256k1 as noble } from '@noble/curves/secp256k1.js'
import { curves } from './curves'

const { Point } = noble
const { Fn } = Point

export const secp256k1 = {
  /** The 33-byte compressed public key. */
  publicFromPrivate: curves.secp256k1.publicFromPrivate,
}

/** Sums of keys. What is no key gives null. */
export const ecc = {
  privateNegate: (privateKey: Uint8Array): Uint8Array => Fn.toBytes(Fn.neg(Fn.fromBytes(privateKey))),

  privateAdd: (privateKey: Uint8Array, tweak: Uint8Array): Uint8Array | null =>
    curves.secp256k1.addToPrivateKey(privateKey, tweak) ?? null,

  /** Of the two points with this x, the one with the even y is meant (BIP-340). */
  xOnlyPointAddTweak(
    publicKey: Uint8Array,
    tweak: Uint8Array,
  ): { parity: 0 | 1; xOnlyPubkey: Uint8Array } | null {
    const even = Uint8Array.of(2, ...publicKey)
    if (!noble.utils.isValidPublicKey(even, true)) return null
    const sum = curves.secp256k1.addToPublicKey(even, tweak)
    return sum ? { parity: sum[0] === 3 ? 1 : 0, xOnlyPubkey: sum.slice(1) } : null
  },
}
