import { blake2b } from '@noble/hashes/blake2.js'
import { concatBytes } from '@noble/hashes/utils.js'
import { base58, bech32 } from '@scure/base'

// Cardano's addresses: CIP-19.

/** What the first half of an address's first byte says. */
export const enum AddressType {
  Base = 0,
  Bootstrap = 8,
  Reward = 14,
}

/** What the second half says: the main network's number. Test networks have 0. */
export const MAINNET = 1

export const hashKey = (publicKey: Uint8Array): Uint8Array => blake2b(publicKey, { dkLen: 28 })

export function writeAddress(bytes: Uint8Array): string {
  const [first = 0] = bytes
  const type = first >> 4
  if (type === AddressType.Bootstrap) return base58.encode(bytes)
  const prefix = type >= AddressType.Reward ? 'stake' : 'addr'
  const isTestnet = (first & 0b1111) !== MAINNET
  return bech32.encode(isTestnet ? `${prefix}_test` : prefix, bech32.toWords(bytes), false)
}

/** Pays to one key; the other one has what the coins earn. */
export const writeBaseAddress = ({ payment, stake }: { payment: Uint8Array; stake: Uint8Array }): string =>
  writeAddress(concatBytes(Uint8Array.of(AddressType.Base * 16 + MAINNET), hashKey(payment), hashKey(stake)))
