import { bech32 } from '@scure/base'

const CHECKSUM_LENGTH = 8
const generators = [0x98f2bc8e61n, 0x79b76d99e2n, 0xf33e5fb3c4n, 0xae2eabe2a8n, 0x1e4f43e470n]

/** 0 for words that end with their checksum. */
function getRemainder({ prefix, words }: { prefix: string; words: number[] }): bigint {
  const letters = Array.from(prefix, (letter) => letter.charCodeAt(0) & 31)
  let sum = 1n
  for (const word of [...letters, 0, ...words]) {
    const top = sum >> 35n
    sum = ((sum & 0x07ffffffffn) << 5n) ^ BigInt(word)
    for (const [bit, generator] of generators.entries()) if ((top >> BigInt(bit)) & 1n) sum ^= generator
  }
  return sum ^ 1n
}

/** Bytes as "prefix:text" with a checksum: CashAddr, from Bitcoin Cash. Other chains have other letters. */
export const createCashText = (alphabet: string) => ({
  write({ prefix, bytes }: { prefix: string; bytes: Uint8Array }): string {
    const words = bech32.toWords(bytes)
    const sum = getRemainder({ prefix, words: [...words, ...Array<number>(CHECKSUM_LENGTH).fill(0)] })
    const checksum = Array.from({ length: CHECKSUM_LENGTH }, (_, at) =>
      Number((sum >> BigInt(35 - 5 * at)) & 31n),
    )
    return `${prefix}:${[...words, ...checksum].map((word) => alphabet[word]).join('')}`
  },

  /** Takes the small letters behind the prefix. Nothing when they are no such text. */
  read({ prefix, body }: { prefix: string; body: string }): Uint8Array | undefined {
    const words = Array.from(body, (letter) => alphabet.indexOf(letter))
    if (words.includes(-1) || getRemainder({ prefix, words }) !== 0n) return undefined
    return bech32.fromWordsUnsafe(words.slice(0, -CHECKSUM_LENGTH)) || undefined
  },
})
