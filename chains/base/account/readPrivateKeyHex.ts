import { secp256k1 } from '@secret/phrasesAndKeys'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { VaultNetworkInfo } from '@shared/types/vaultSettings'

/** A 32-byte key as its user typed it, with or without "0x". Nothing when it is none. */
export function readPrivateKeyHex({
  text,
  curve,
}: {
  text: string
  curve: VaultNetworkInfo['curve']
}): string | undefined {
  const key = hexHelpers.stripHexPrefix(text.trim()).toLowerCase()
  if (!/^[0-9a-f]{64}$/.test(key)) return undefined
  try {
    // Not every number is a key there.
    if (curve === 'secp256k1') secp256k1.publicFromPrivate(bytesHelpers.hexToBytes(key))
    return key
  } catch {
    return undefined
  }
}
