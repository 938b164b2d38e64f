/*
 * Derives child keys, privately from a scalar or publicly from a point, so that both ways reach
 * the same public key for ordinary indexes. deriveParts hashes parent and index into a tweak and a
 * new chain code; derivePrivateNode adds the tweak to the scalar, derivePublicNode adds that
 * multiple of the base point. followPath repeats either step along a path.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { bytesToNumberLE, numberToBytesLE } from '@noble/curves/utils.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { parsePathSegment } from '@secret/phrasesAndKeys'
import { KelvraLocalError } from '@shared/errors'

// Hierarchical keys on Ed25519 whose ordinary children have public derivation, too (version 2 of BIP32-Ed25519).

const { Point } = ed25519
/**
 * Indexes from here up are hardened: 1852' is 1852 + 2 ** 31 = 2147485500.
 */
const HARDENED = 2 ** 31
const TOP = 2n ** 256n

/** The key is a scalar, and 32 bytes from which signatures take their secret numbers. */
export type PrivateNode = { key: Uint8Array; chainCode: Uint8Array }
export type PublicNode = { point: InstanceType<typeof Point>; chainCode: Uint8Array }

/**
 * Reduced by the group order first, because multiply refuses larger scalars; the point stays the
 * same.
 */
const toPoint = (scalar: bigint) => Point.BASE.multiply(Point.Fn.create(scalar))
export const readScalar = (key: Uint8Array): bigint => bytesToNumberLE(key.subarray(0, 32))

export const getPublicNode = ({ key, chainCode }: PrivateNode): PublicNode => ({
  point: toPoint(readScalar(key)),
  chainCode,
})

/** Tags tell the sum's part from the chain code's. */
function deriveParts({
  chainCode,
  parent,
  index,
}: {
  chainCode: Uint8Array
  parent: Uint8Array
  index: number
}) {
  const indexBytes = numberToBytesLE(index, 4)
  const [sumTag, codeTag] = index >= HARDENED ? [0, 1] : [2, 3]
  const digest = (tag: number) => hmac(sha512, chainCode, concatBytes(Uint8Array.of(tag), parent, indexBytes))
  const sum = digest(sumTag)
  // The factor 8 keeps the lowest three bits of a scalar clear when the tweak is added.
  return {
    tweak: 8n * bytesToNumberLE(sum.subarray(0, 28)),
    rest: bytesToNumberLE(sum.subarray(32)),
    chainCode: digest(codeTag).slice(32),
  }
}

export function derivePrivateNode(node: PrivateNode, index: number): PrivateNode {
  const { key } = node
  // Hardened children hash the private key, ordinary ones the public point, which is all that
  // derivePublicNode has.
  const parent = index >= HARDENED ? key : getPublicNode(node).point.toBytes()
  const { tweak, rest, chainCode } = deriveParts({ chainCode: node.chainCode, parent, index })
  // A carry beyond 32 bytes is dropped, so both halves keep their length.
  const add = (part: Uint8Array, addend: bigint) =>
    numberToBytesLE((bytesToNumberLE(part) + addend) % TOP, 32)
  return { key: concatBytes(add(key.subarray(0, 32), tweak), add(key.subarray(32), rest)), chainCode }
}

export function derivePublicNode({ point, chainCode: code }: PublicNode, index: number): PublicNode {
  if (index >= HARDENED) throw new KelvraLocalError('Hardened keys have no public derivation')
  const { tweak, chainCode } = deriveParts({ chainCode: code, parent: point.toBytes(), index })
  // A scalar of 40 and a tweak of 16 make 56 privately; here 40·B + 16·B gives the same 56·B.
  return { point: point.add(toPoint(tweak)), chainCode }
}

/** Follows a path such as "0/5" or "1852'/1815'". */
export const followPath = <Node>(
  node: Node,
  path: string,
  derive: (node: Node, index: number) => Node,
): Node => path.split('/').map(parsePathSegment).reduce(derive, node)
