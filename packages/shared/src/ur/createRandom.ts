import { sha256 } from '@noble/hashes/sha2.js'

const mask = 2n ** 64n - 1n
const rotate = (word: bigint, by: bigint): bigint => ((word << by) | (word >> (64n - by))) & mask

/** Xoshiro256**: the same numbers from 0 to 1 for the same seed, on every device. */
export function createRandom(seed: Uint8Array): () => number {
  const view = new DataView(sha256(seed).buffer)
  let [a, b, c, d] = [0, 8, 16, 24].map((at) => view.getBigUint64(at))
  return () => {
    const result = (rotate((b * 5n) & mask, 7n) * 9n) & mask
    const shifted = (b << 17n) & mask
    c ^= a
    d ^= b
    b ^= c
    a ^= d
    c ^= shifted
    d = rotate(d, 45n)
    return Number(result) / 2 ** 64
  }
}
