import { bech32 } from '@scure/base'
import { hash160Sync } from '@secret/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Addresses by ADR-28 of the Cosmos SDK.

/** Accounts have the shorter ones, contracts mostly the longer ones. */
const ADDRESS_LENGTHS = [20, 32]

/** The same key has another address on each network: the prefix tells them apart. */
export const writeCosmosAddress = ({ publicKey, prefix }: { publicKey: string; prefix: string }): string =>
  bech32.encode(prefix, bech32.toWords(hash160Sync(bytesHelpers.hexToBytes(publicKey))))

/** Nothing for what is none, on whatever network. */
export function readCosmosAddress(text: string): { prefix: string; address: string; id: string } | undefined {
  const decoded = bech32.decodeUnsafe(text)
  const bytes = decoded && bech32.fromWordsUnsafe(decoded.words)
  if (!bytes || !ADDRESS_LENGTHS.includes(bytes.length)) return undefined
  return { prefix: decoded.prefix, address: text.toLowerCase(), id: bytesHelpers.bytesToHex(bytes) }
}
