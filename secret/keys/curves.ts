/*
 * Describes each curve by the same set of operations, so that derivation can work without knowing
 * which curve it has. The two ECDSA curves share one factory, which adds tweaks as scalars or
 * points. ed25519 is written out by itself, because its children are hardened only and take the
 * tweak itself as their key.
 */
import type { ECDSA } from '@noble/curves/abstract/weierstrass.js'
import { ed25519 } from '@noble/curves/ed25519.js'
import { p256 } from '@noble/curves/nist.js'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { concatBytes } from '@noble/hashes/utils.js'

export type CurveName = 'secp256k1' | 'nistp256' | 'ed25519'

/** What the derivation of keys needs to know of a curve. */
export type Curve = {
  /** Separates the trees that the curves grow from one seed, by SLIP-10. */
  seedKey: string
  /** Whether only hardened children exist. */
  isHardenedOnly: boolean
  isPrivateKey(key: Uint8Array): boolean
  publicFromPrivate(privateKey: Uint8Array): Uint8Array
  uncompressPublicKey(publicKey: Uint8Array): Uint8Array
  /** The 33 bytes that stand for a public key in fingerprints. */
  serializePublicKey(publicKey: Uint8Array): Uint8Array
  /** The child's key, or nothing where the sum is none. */
  addToPrivateKey(privateKey: Uint8Array, tweak: Uint8Array): Uint8Array | undefined
  addToPublicKey(publicKey: Uint8Array, tweak: Uint8Array): Uint8Array | undefined
}

function createEcdsaCurve({ seedKey, ecdsa }: { seedKey: string; ecdsa: ECDSA }): Curve {
  const { Point } = ecdsa
  const { Fn } = Point

  function readScalar(bytes: Uint8Array): bigint | undefined {
    // With validation skipped, an out-of-range tweak reaches the check below and gives undefined
    // instead of an error.
    const scalar = Fn.fromBytes(bytes, true)
    return Fn.isValid(scalar) ? scalar : undefined
  }

  return {
    seedKey,
    isHardenedOnly: false,
    isPrivateKey: ecdsa.utils.isValidSecretKey,
    publicFromPrivate: (privateKey) => ecdsa.getPublicKey(privateKey, true),
    uncompressPublicKey: (publicKey) => Point.fromBytes(publicKey).toBytes(false),
    serializePublicKey: (publicKey) => publicKey,

    addToPrivateKey(privateKey, tweak) {
      const scalar = readScalar(tweak)
      // A tweak out of range is folded into the zero case, since neither yields a key.
      const sum = scalar === undefined ? 0n : Fn.add(Fn.fromBytes(privateKey), scalar)
      return sum === 0n ? undefined : Fn.toBytes(sum)
    },

    addToPublicKey(publicKey, tweak) {
      const scalar = readScalar(tweak)
      if (scalar === undefined) return undefined
      const parent = Point.fromBytes(publicKey)
      const sum = scalar === 0n ? parent : parent.add(Point.BASE.multiply(scalar))
      // The sum is the point at infinity when the tweak is the negative of the parent's private
      // key.
      return sum.is0() ? undefined : sum.toBytes(true)
    },
  }
}

export const curves: Record<CurveName, Curve> = {
  secp256k1: createEcdsaCurve({ seedKey: 'Bitcoin seed', ecdsa: secp256k1 }),
  nistp256: createEcdsaCurve({ seedKey: 'Nist256p1 seed', ecdsa: p256 }),
  ed25519: {
    seedKey: 'ed25519 seed',
    isHardenedOnly: true,
    // ed25519 hashes its 32 secret bytes before use, so there is no range to check.
    isPrivateKey: () => true,
    publicFromPrivate: (privateKey) => ed25519.getPublicKey(privateKey),
    uncompressPublicKey: (publicKey) => publicKey,
    // 32 bytes and a leading zero make the 33 that fingerprints hash.
    serializePublicKey: (publicKey) => concatBytes(Uint8Array.of(0), publicKey),
    // Must be a copy: the deriver clears the tweak before it returns the child's key.
    addToPrivateKey: (_privateKey, tweak) => Uint8Array.from(tweak),
    addToPublicKey: () => undefined,
  },
}
