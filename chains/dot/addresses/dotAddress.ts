import { fromBufferToBase58, getSs58AddressInfo } from '@polkadot-api/substrate-bindings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, hexToBytes } = bytesHelpers

/** A key has one address on each network of the family: they differ in their prefix. */
export const writeAddress = ({ publicKey, prefix }: { publicKey: string; prefix: number }): string =>
  fromBufferToBase58(prefix)(hexToBytes(publicKey))

/** Nothing for what isn't an address of any of them, or has a slip of the pen. */
export function readAddress(text: string): { publicKey: string; prefix: number } | undefined {
  const info = getSs58AddressInfo(text)
  if (!info.isValid || info.publicKey.length !== 32) return undefined
  return { publicKey: bytesToHex(info.publicKey), prefix: info.ss58Format }
}
