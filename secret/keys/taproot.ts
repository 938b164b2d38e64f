import { schnorr } from '@noble/curves/secp256k1.js'
import { ecc } from './secp256k1'

const LENGTH = 32

/** What BIP341 adds to an x-only public key, for a tree of scripts or for none. */
export function tapTweakHash(publicKey: Uint8Array, merkleRoot: Uint8Array = new Uint8Array()): Uint8Array {
  return schnorr.utils.taggedHash('TapTweak', publicKey, merkleRoot)
}

export function tweakPublicKey(
  publicKey: Uint8Array,
  merkleRoot?: Uint8Array,
): { parity: 0 | 1; x: Uint8Array } | null {
  if (publicKey.length !== LENGTH || (merkleRoot && merkleRoot.length !== LENGTH)) return null
  const tweaked = ecc.xOnlyPointAddTweak(publicKey, tapTweakHash(publicKey, merkleRoot))
  return tweaked && { parity: tweaked.parity, x: tweaked.xOnlyPubkey }
}
