import { fromBufferToBase58, getSs58AddressInfo } from '@polkadot-api/substrate-bindings'
import { base58 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, hexToBytes } = bytesHelpers

/** By SS58, a key has one address on each network of the family: they differ in their prefix. */
export const writeAddress = ({ publicKey, prefix }: { publicKey: string; prefix: number }): string =>
  fromBufferToBase58(prefix)(hexToBytes(publicKey))

/** Those from 64 on take two bytes, with their bits out of order: the library gives another number for them. */
function readPrefix(text: string): number {
  const [first = 0, second = 0] = base58.decode(text)
  return first < 64 ? first : ((second & 63) << 8) | ((first & 63) << 2) | (second >> 6)
}

/** Nothing for what isn't an address of any of them, or has a slip of the pen. */
export function readAddress(text: string): { publicKey: string; prefix: number } | undefined {
  const info = getSs58AddressInfo(text)
  if (!info.isValid || info.publicKey.length !== 32) return undefined
  return { publicKey: bytesToHex(info.publicKey), prefix: readPrefix(text) }
}
