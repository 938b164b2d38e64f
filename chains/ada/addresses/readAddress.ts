import { concatBytes } from '@noble/hashes/utils.js'
import { base58, bech32 } from '@scure/base'
import { CborTag, readCbor } from '@shared/cbor/cbor'
import { KelvraLocalError } from '@shared/errors'
import { crc32 } from '@shared/helpers/crc32'
import { AddressType, MAINNET, writeAddress } from './writeAddress'

// Cardano's addresses: CIP-19.

type Address = { bytes: Uint8Array } | { problem: 'address' | 'network' }

const HASH = 28
/** The place of a certificate: three numbers of any length, and the last byte of each is below 128. */
const isPointer = (bytes: Uint8Array) =>
  bytes.filter((byte) => byte < 128).length === 3 && (bytes.at(-1) ?? 128) < 128

/** By type, whose last bit says that a script pays in place of a key. */
function hasRightLength(bytes: Uint8Array): boolean {
  const [first = 0] = bytes
  const type = first >> 4
  const rest = bytes.subarray(1 + HASH)
  if (type < 4) return rest.length === HASH
  if (type < 6) return isPointer(rest)
  return type < AddressType.Bootstrap && rest.length === 0 && bytes.length === 1 + HASH
}

/** Of a test network is what names one. */
const hasNetworkMagic = (value: unknown): boolean => value instanceof Map && value.has(2n)

function readBootstrapAddress(text: string): Address {
  const bytes = base58.decode(text)
  const parts = readCbor(bytes)
  const [body, checksum] = Array.isArray(parts) && parts.length === 2 ? parts : []
  if (!(body instanceof CborTag) || !(body.value instanceof Uint8Array)) return { problem: 'address' }
  if (checksum !== BigInt(crc32(body.value))) return { problem: 'address' }
  const content = readCbor(body.value)
  const [root, attributes] = Array.isArray(content) && content.length === 3 ? content : []
  if (!(root instanceof Uint8Array) || root.length !== HASH) return { problem: 'address' }
  return hasNetworkMagic(attributes) ? { problem: 'network' } : { bytes }
}

function readShelleyAddress(text: string): Address {
  const { prefix, words } = bech32.decodeUnsafe(text, false) ?? { prefix: '', words: [] }
  const bytes = bech32.fromWords(words)
  const [first = 0] = bytes
  // Stake addresses can't be paid.
  if (!prefix.startsWith('addr') || !hasRightLength(bytes) || writeAddress(bytes) !== text) {
    return { problem: 'address' }
  }
  return (first & 0b1111) === MAINNET ? { bytes } : { problem: 'network' }
}

/** Where the main network can pay to: addresses of today, and the first ones, which are much longer or begin with "Ae2". */
export function readAddress(text: string): Address {
  const read = /^addr(_test)?1/.test(text) ? readShelleyAddress : readBootstrapAddress
  try {
    return read(text)
  } catch {
    return { problem: 'address' }
  }
}

/** Of addresses that were read before. */
export function getAddressBytes(text: string): Uint8Array {
  const address = readAddress(text)
  if ('problem' in address) throw new KelvraLocalError(`Not a Cardano address: ${text}`)
  return address.bytes
}

/** Where an address's coins earn. Nothing for those that earn nowhere, or by a script. */
export function getStakeAddress(text: string): string | undefined {
  const bytes = getAddressBytes(text)
  const [first = 0] = bytes
  if (first >> 4 !== AddressType.Base && first >> 4 !== AddressType.Base + 1) return undefined
  const header = Uint8Array.of(AddressType.Reward * 16 + MAINNET)
  return writeAddress(concatBytes(header, bytes.subarray(1 + HASH)))
}
