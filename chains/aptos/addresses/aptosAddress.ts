import { sha3_256 } from '@noble/hashes/sha3.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, hexToBytes } = bytesHelpers

/** Of an account with a single Ed25519 key, by Aptos's rule for authentication keys. */
const singleKeyScheme = 0

export const writeAptosAddress = (publicKey: string): string =>
  `0x${bytesToHex(sha3_256(Uint8Array.from([...hexToBytes(publicKey), singleKeyScheme])))}`

/**
 * Nothing for what is none. Other programs leave zeros out at the beginning; where nothing but its length protects an
 * address, one with a lost digit would pass for such a one.
 */
export const readAptosAddress = (text: string): string | undefined =>
  /^0x(?!0{63})[\da-f]{64}$/i.test(text) ? text.toLowerCase() : undefined
