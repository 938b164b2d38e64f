import { sha256 } from '@noble/hashes/sha2.js'
import { createBase58check } from '@scure/base'
import { InvalidAddress, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Addresses as the documentation of Neo N3 has them.

const { bytesToHex, hexToBytes } = bytesHelpers
const base58check = createBase58check(sha256)
/** Addresses of the network before N3 have another one. */
const version = 0x35

/** The hash that an address stands for. Nothing for what is none. */
export function readNeoAddress(text: string): Uint8Array | undefined {
  try {
    const bytes = base58check.decode(text)
    return bytes.length === 21 && bytes[0] === version ? bytes.slice(1) : undefined
  } catch {
    return undefined
  }
}

export const writeNeoAddress = (hash: Uint8Array): string =>
  base58check.encode(Uint8Array.from([version, ...hash]))

/** People see the hashes of contracts and accounts from their other end. */
export const writeScriptHash = (hash: Uint8Array): string => `0x${bytesToHex(hash.toReversed())}`

export function readScriptHash(text: string): Uint8Array {
  const [, hex] = /^(?:0x)?([\da-f]{40})$/i.exec(text) ?? []
  if (!hex) throw new KelvraLocalError(`Not a script hash: ${text}`)
  return hexToBytes(hex).toReversed()
}

export function getScriptHash(address: string): string {
  const hash = readNeoAddress(address)
  if (!hash) throw new InvalidAddress()
  return writeScriptHash(hash)
}
