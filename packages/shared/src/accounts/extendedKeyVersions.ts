import { createBase58check } from '@scure/base'
import { sha256 } from '@noble/hashes/sha2.js'

/** Between the text of an extended key and its bytes. */
export const extendedKeyText = createBase58check(sha256)

/** Writes an extended key with other version bytes, which say what kind of account it opens. */
export function writeKeyVersion({ key, version }: { key: string; version: number }): string {
  const bytes = extendedKeyText.decode(key.trim())
  new DataView(bytes.buffer, bytes.byteOffset).setUint32(0, version)
  return extendedKeyText.encode(bytes)
}

/** By the purpose in the account's path. */
const litecoinVersions: Partial<Record<string, number>> = {
  "44'": 0x019da462,
  "48'": 0x019da462,
  "49'": 0x01b26ef6,
  "84'": 0x04b24746,
}

/** Writes an extended public key as Litecoin wallets expect it. Nothing for a purpose that Litecoin doesn't have. */
export function convertLtcXpub({ purpose, xpub }: { purpose: string; xpub: string }): string | undefined {
  const version = litecoinVersions[purpose]
  return version === undefined ? undefined : writeKeyVersion({ key: xpub, version })
}
