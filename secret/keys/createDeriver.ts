/*
 * Builds the derivation functions of one curve: a seed becomes a master node, and a node becomes
 * its children through HMAC-SHA512 keyed with the parent's chain code. The private and the public
 * way differ in the parent bytes they hash and in how they add the tweak, and deriveChild does the
 * rest for both. An ordinary child therefore gets the same chain code whichever way it is derived.
 */
import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { Curve } from './Curve'
import { HARDENED_OFFSET } from './parsePathSegment'

export type KeyNode = { key: Uint8Array; chainCode: Uint8Array }

/** A private node remembers its public key, which all its ordinary children need. */
export type PrivateNode = KeyNode & { publicKey?: Uint8Array }

export type Deriver = {
  generateMasterKeyFromSeed(seed: Uint8Array): PrivateNode
  generateMasterKeyFromSeedAsync(seed: Uint8Array): Promise<PrivateNode>
  /** The private child. */
  CKDPriv(node: PrivateNode, index: number): PrivateNode
  /** The public child of a public node. */
  CKDPub(node: KeyNode, index: number): KeyNode
  /** The public node of a private one. */
  N(node: PrivateNode): KeyNode
}

/** Hierarchical keys of one curve, after BIP32 and SLIP-0010. */
export function createDeriver(curve: Curve): Deriver {
  function getPublicKey(node: PrivateNode): Uint8Array {
    // Stored on the caller's node, so it stays readable after the private key is wiped.
    node.publicKey ??= curve.publicFromPrivate(node.key)
    return node.publicKey
  }

  function generateMasterKeyFromSeed(seed: Uint8Array): PrivateNode {
    const seedKey = bytesHelpers.utf8ToBytes(curve.seedKey)
    let digest = hmac(sha512, seedKey, seed)
    // Hashes the whole 64-byte digest again until its left half is a valid key.
    while (!curve.isPrivateKey(digest.subarray(0, 32))) digest = hmac(sha512, seedKey, digest)
    // slice copies, so clearing the digest leaves the node intact.
    const node = { key: digest.slice(0, 32), chainCode: digest.slice(32) }
    digest.fill(0)
    return node
  }

  return {
    generateMasterKeyFromSeed,
    generateMasterKeyFromSeedAsync: async (seed) => generateMasterKeyFromSeed(seed),

    CKDPriv(node, index) {
      const isHardened = index >= HARDENED_OFFSET
      if (!isHardened && curve.isHardenedOnly) throw new KelvraLocalError('This curve has hardened keys only')
      // The zero byte brings a 32-byte private key to the 33 bytes of a compressed public key.
      const parent = isHardened ? [Uint8Array.of(0), node.key] : [getPublicKey(node)]
      const add = (tweak: Uint8Array) => curve.addToPrivateKey(node.key, tweak)
      return deriveChild({ chainCode: node.chainCode, parent, index, add })
    },

    CKDPub(node, index) {
      if (index >= HARDENED_OFFSET || curve.isHardenedOnly) {
        throw new KelvraLocalError('Hardened keys have no public derivation')
      }
      const add = (tweak: Uint8Array) => curve.addToPublicKey(node.key, tweak)
      return deriveChild({ chainCode: node.chainCode, parent: [node.key], index, add })
    },

    N: (node) => ({ key: getPublicKey(node), chainCode: node.chainCode }),
  }
}

type ChildParams = {
  chainCode: Uint8Array
  parent: Uint8Array[]
  index: number
  add: (tweak: Uint8Array) => Uint8Array | undefined
}

/** Tries until the sum is a key: nearly always the first one is. */
function deriveChild({ chainCode, parent, index, add }: ChildParams): KeyNode {
  if (!Number.isInteger(index) || index < 0 || index >= 2 * HARDENED_OFFSET) {
    throw new KelvraLocalError(`Invalid child index: ${index}`)
  }
  const indexBytes = new Uint8Array(4)
  // Big-endian, as the standard asks: index 2 ** 31 + 1 becomes 80 00 00 01.
  new DataView(indexBytes.buffer).setUint32(0, index)
  let input = concatBytes(...parent, indexBytes)
  for (;;) {
    const digest = hmac(sha512, chainCode, input)
    // The input is a copy, so the parent's key survives this.
    input.fill(0)
    const tweak = digest.subarray(0, 32)
    const key = add(tweak)
    // The result of add must not share memory with the tweak, which is cleared before the key is
    // returned.
    tweak.fill(0)
    if (key) return { key, chainCode: digest.slice(32) }
    // The retry hashes a 1, the right half of the digest and the same index.
    input = concatBytes(Uint8Array.of(1), digest.subarray(32), indexBytes)
  }
}
