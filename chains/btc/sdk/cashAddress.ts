import { bech32, createBase58check } from '@scure/base'
import { sha256 } from '@noble/hashes/sha2.js'
import { KelvraLocalError } from '@shared/errors'

const base58check = createBase58check(sha256)
const PREFIX = 'bitcoincash'
const ALPHABET = 'qpzry9x8gf2tvdw0s3jn54khce6mua7l'
const CHECKSUM_LENGTH = 8

/** First bytes of the two kinds of addresses, for a key's hash and for a script's. */
const kinds = [
  { cash: 0, legacy: 0 },
  { cash: 8, legacy: 5 },
]

const generators = [0x98f2bc8e61n, 0x79b76d99e2n, 0xf33e5fb3c4n, 0xae2eabe2a8n, 0x1e4f43e470n]

/** 0 for words that end with their checksum. */
function getRemainder(words: number[]): bigint {
  const prefix = Array.from(PREFIX, (letter) => letter.charCodeAt(0) & 31)
  let sum = 1n
  for (const word of [...prefix, 0, ...words]) {
    const top = sum >> 35n
    sum = ((sum & 0x07ffffffffn) << 5n) ^ BigInt(word)
    for (const [bit, generator] of generators.entries()) if ((top >> BigInt(bit)) & 1n) sum ^= generator
  }
  return sum ^ 1n
}

/** The bytes of a legacy address, from either form. */
function readAddress(address: string): Uint8Array {
  try {
    const isOneCase = address === address.toLowerCase() || address === address.toUpperCase()
    const body = address.toLowerCase().replace(`${PREFIX}:`, '')
    const words = Array.from(body, (letter) => ALPHABET.indexOf(letter))
    if (isOneCase && !words.includes(-1) && getRemainder(words) === 0n) {
      const [version, ...hash] = bech32.fromWords(words.slice(0, -CHECKSUM_LENGTH))
      const kind = kinds.find(({ cash }) => cash === version)
      if (kind && hash.length === 20) return Uint8Array.of(kind.legacy, ...hash)
    }
    const bytes = base58check.decode(address)
    if (bytes.length === 21 && kinds.some(({ legacy }) => legacy === bytes[0])) return bytes
  } catch {
    // Neither form: refused below.
  }
  throw new KelvraLocalError(`Invalid address: ${address}`)
}

/** To "bitcoincash:q…", from either form. */
export function encodeAddress(address: string): string {
  const [version, ...hash] = readAddress(address)
  const { cash = 0 } = kinds.find(({ legacy }) => legacy === version) ?? {}
  const words = bech32.toWords(Uint8Array.of(cash, ...hash))
  const sum = getRemainder([...words, ...Array<number>(CHECKSUM_LENGTH).fill(0)])
  const checksum = Array.from({ length: CHECKSUM_LENGTH }, (_, at) =>
    Number((sum >> BigInt(35 - 5 * at)) & 31n),
  )
  return `${PREFIX}:${[...words, ...checksum].map((word) => ALPHABET[word]).join('')}`
}

/** To the form that Bitcoin's addresses have, from either form. */
export const decodeAddress = (address: string): string => base58check.encode(readAddress(address))
