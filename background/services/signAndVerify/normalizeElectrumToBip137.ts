import { sha256 } from '@noble/hashes/sha2.js'
import { base64, bech32, createBase58check } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'

const SIGNATURE_LENGTH = 65
/** The first byte of a signature is a flag of four bits above this. */
const FIRST_HEADER = 27
const HIGHEST_FLAG = 15
/** Says which of the keys that fit a signature is meant. */
const RECOVERY_BITS = 3
const NESTED_SEGWIT = 8
const NATIVE_SEGWIT = 12

const scriptHashVersions = [5, 196]
const base58check = createBase58check(sha256)

export const isBech32Address = (address: string): boolean => bech32.decodeUnsafe(address) !== undefined

export function isP2SHAddress(address: string): boolean {
  try {
    const [version = -1] = base58check.decode(address)
    return scriptHashVersions.includes(version)
  } catch {
    return false
  }
}

/** The flag by which others see what kind of address signed. */
export function electrumToBip137Header(flag: number, address: string): number {
  if (!Number.isInteger(flag) || flag < 0 || flag > HIGHEST_FLAG) {
    throw new RangeError('flagByte must be an integer in [0, 15].')
  }
  const recoveryId = flag & RECOVERY_BITS
  if (isBech32Address(address)) return recoveryId | NATIVE_SEGWIT
  return isP2SHAddress(address) ? recoveryId | NESTED_SEGWIT : flag
}

/** Some signers write the same header for every kind of address, which strict verifiers refuse. */
export function normalizeElectrumToBip137(signature: string, address: string): string {
  const [header = 0, ...rest] = base64.decode(signature)
  if (rest.length + 1 !== SIGNATURE_LENGTH) throw new KelvraLocalError('Invalid signature length')
  const flag = header - FIRST_HEADER
  if (flag < 0 || flag > HIGHEST_FLAG) throw new KelvraLocalError('Invalid signature header')
  if (flag & NESTED_SEGWIT) return signature
  return base64.encode(Uint8Array.of(FIRST_HEADER + electrumToBip137Header(flag, address), ...rest))
}
