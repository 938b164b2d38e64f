import { ed25519 } from '@noble/curves/ed25519.js'
import { p256 } from '@noble/curves/nist.js'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { createEcdsaCurve } from './createEcdsaCurve'
import type { Curve, CurveName } from './Curve'

export const curves: Record<CurveName, Curve> = {
  secp256k1: createEcdsaCurve({ seedKey: 'Bitcoin seed', ecdsa: secp256k1 }),
  nistp256: createEcdsaCurve({ seedKey: 'Nist256p1 seed', ecdsa: p256 }),
  ed25519: {
    seedKey: 'ed25519 seed',
    isHardenedOnly: true,
    isPrivateKey: () => true,
    publicFromPrivate: (privateKey) => ed25519.getPublicKey(privateKey),
    uncompressPublicKey: (publicKey) => publicKey,
    serializePublicKey: (publicKey) => concatBytes(Uint8Array.of(0), publicKey),
    addToPrivateKey: (_privateKey, tweak) => Uint8Array.from(tweak),
    addToPublicKey: () => undefined,
  },
}
