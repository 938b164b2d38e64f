/*
 * Combines bytes with a repeating text key by XOR, which undoes itself when applied again; one
 * direction goes from text to hex, the other back.
 */
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** No cipher: it only serves to read texts in the old encoded form. */
export function xorEncrypt({ data, key }: { data: string; key: string }): string {
  return bytesHelpers.bytesToHex(xor(bytesHelpers.utf8ToBytes(data), key))
}

export function xorDecrypt({ encryptedDataHex, key }: { encryptedDataHex: string; key: string }): string {
  return bytesHelpers.bytesToText(xor(bytesHelpers.hexToBytes(encryptedDataHex), key))
}

function xor(bytes: Uint8Array, key: string): Uint8Array {
  const keyBytes = bytesHelpers.utf8ToBytes(key)
  if (keyBytes.length === 0) throw new KelvraLocalError('Key is required')
  // With a key of 3 bytes, byte 4 meets key byte 4 % 3 = 1.
  return bytes.map((byte, i) => byte ^ (keyBytes[i % keyBytes.length] ?? 0))
}
