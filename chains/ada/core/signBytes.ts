import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesToNumberLE } from '@noble/curves/utils.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { getPublicNode, readScalar } from './keyNodes'
import type { PrivateNode } from './keyNodes'

const { BASE, Fn } = ed25519.Point

/** A usual Ed25519 signature (RFC 8032), by a derived key, of which there is no seed that a library could take. */
export function signBytes({ node, bytes }: { node: PrivateNode; bytes: Uint8Array }) {
  const publicKey = getPublicNode(node).point.toBytes()
  const hash = (...parts: Uint8Array[]) => Fn.create(bytesToNumberLE(sha512(concatBytes(...parts))))
  const secret = hash(node.key.subarray(32), bytes)
  const point = BASE.multiply(secret).toBytes()
  const proof = Fn.create(secret + hash(point, publicKey, bytes) * readScalar(node.key))
  return { publicKey, signature: concatBytes(point, Fn.toBytes(proof)) }
}
