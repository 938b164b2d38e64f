import { sha256 } from '@noble/hashes/sha2.js'
import { createBase58check } from '@scure/base'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AddressValidation } from '../../base/types'

// Addresses by Tron's documentation on accounts.

const { bytesToHex, hexToBytes } = bytesHelpers
const base58check = createBase58check(sha256)

/** The version byte and the 20 bytes that a contract call names an account by. */
const HEX_ADDRESS = /^41[0-9a-f]{40}$/

/** As transactions hold it: hex with the version byte in front. Reads both forms. */
export function toHexAddress(address: string): string {
  const hex = readAddress(address)
  if (hex === undefined) throw new KelvraLocalError(`Not a Tron address: ${address}`)
  return hex
}

/** As people see it. Reads both forms. */
export const toBase58Address = (address: string): string =>
  base58check.encode(hexToBytes(toHexAddress(address)))

export function validateTronAddress(text: string): AddressValidation & { address?: string } {
  const hex = readAddress(text)
  if (hex === undefined) return { isValid: false, normalizedAddress: '', displayAddress: '' }
  const address = toBase58Address(hex)
  return { isValid: true, normalizedAddress: address, displayAddress: address, address: text }
}

function readAddress(text: string): string | undefined {
  try {
    const hex = text.length === 42 ? text.toLowerCase() : bytesToHex(base58check.decode(text))
    return HEX_ADDRESS.test(hex) ? hex : undefined
  } catch {
    return undefined
  }
}
