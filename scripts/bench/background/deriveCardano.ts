/*
 * Derives child keys of an extended Ed25519 key, whose two private halves and chain code travel
 * together as a `Node`. From the root it takes three hardened steps to the account, then two soft
 * ones to each address key, and gives back public keys only.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesToNumberLE, numberToBytesLE } from '@noble/curves/utils.js'
import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { concatBytes } from '@noble/hashes/utils.js'

const { BASE, Fn } = ed25519.Point
const HARDENED = 2 ** 31

type Node = { left: bigint; right: bigint; code: Uint8Array }

/**
 * `left` grows with each step and is never reduced there, so `Fn.create` brings it below the
 * curve's order, as `multiply` needs.
 */
const getPublicKey = ({ left }: Node) => BASE.multiply(Fn.create(left)).toBytes()

function derive(node: Node, index: number): Node {
  const isHardened = index >= HARDENED
  const parent = isHardened
    ? concatBytes(numberToBytesLE(node.left, 32), numberToBytesLE(node.right, 32))
    : getPublicKey(node)
  // Tags 0 and 1 go with the private halves, 2 and 3 with the public key. The even one changes the
  // key, the odd one gives the next chain code.
  const digest = (tag: number) =>
    hmac(sha512, node.code, concatBytes(Uint8Array.of(tag), parent, numberToBytesLE(index, 4)))
  const sum = digest(isHardened ? 0 : 2)
  return {
    left: node.left + 8n * bytesToNumberLE(sum.subarray(0, 28)),
    right: (node.right + bytesToNumberLE(sum.subarray(32))) % 2n ** 256n,
    code: digest(isHardened ? 1 : 3).subarray(32),
  }
}

/** The two keys of an account's address, and the account's own, by the curve alone. */
export function deriveCardanoKeys({ root, index }: { root: Uint8Array; index: number }): Uint8Array[] {
  const node = {
    left: bytesToNumberLE(root.subarray(0, 32)),
    right: bytesToNumberLE(root.subarray(32, 64)),
    code: root.subarray(64),
  }
  const account = [1852, 1815, index].map((segment) => HARDENED + segment).reduce(derive, node)
  const keys = [0, 2].map((branch) => getPublicKey(derive(derive(account, branch), 0)))
  return [getPublicKey(account), ...keys]
}
