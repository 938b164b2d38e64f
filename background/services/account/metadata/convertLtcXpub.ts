import { createBase58check } from '@scure/base'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const base58check = createBase58check(sha256)

/** By the purpose in the account's path. */
const litecoinVersions: Partial<Record<string, string>> = {
  "44'": '019da462',
  "48'": '019da462',
  "49'": '01b26ef6',
  "84'": '04b24746',
}

/** Writes an extended public key as Litecoin wallets expect it. Nothing for a purpose that Litecoin doesn't have. */
export function convertLtcXpub({ purpose, xpub }: { purpose: string; xpub: string }): string | undefined {
  const version = litecoinVersions[purpose]
  if (!version) return undefined
  const payload = base58check.decode(xpub)
  payload.set(bytesHelpers.hexToBytes(version))
  return base58check.encode(payload)
}
