/*
 * Adapts a Weierstrass curve of the noble library to what key derivation asks of a curve:
 * compressed public keys, and children made by adding a tweak to a private scalar or a public
 * point. Both additions return undefined where no key results.
 */
import type { ECDSA } from '@noble/curves/abstract/weierstrass.js'
import type { Curve } from './Curve'

export function createEcdsaCurve({ seedKey, ecdsa }: { seedKey: string; ecdsa: ECDSA }): Curve {
  const { Point } = ecdsa
  const { Fn } = Point

  function readScalar(bytes: Uint8Array): bigint | undefined {
    // Skipping validation here lets a tweak at or above the group order become undefined instead
    // of throwing.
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
      const sum = scalar === undefined ? 0n : Fn.add(Fn.fromBytes(privateKey), scalar)
      return sum === 0n ? undefined : Fn.toBytes(sum)
    },

    addToPublicKey(publicKey, tweak) {
      const scalar = readScalar(tweak)
      if (scalar === undefined) return undefined
      const parent = Point.fromBytes(publicKey)
      // multiply refuses zero, so a zero tweak is handled apart.
      const sum = scalar === 0n ? parent : parent.add(Point.BASE.multiply(scalar))
      return sum.is0() ? undefined : sum.toBytes(true)
    },
  }
}
