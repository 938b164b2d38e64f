/*
 * Encrypts and decrypts with AES-CBC through Web Cryptography. Both directions first go through
 * one preparation, which turns texts into bytes, refuses empty parts and imports raw keys. The IV
 * is not part of the result, so the caller has to keep it for decrypting.
 */
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { toBufferSource } from './toBufferSource'

type AesCbcInput = {
  iv: Uint8Array | string
  /** A key of the platform's own can't be read by scripts. */
  key: Uint8Array | string | CryptoKey
  data: Uint8Array | string
}

/** AES-256-CBC with PKCS#7 padding. Texts are hex. */
export async function aesCbcEncrypt(input: AesCbcInput): Promise<Uint8Array> {
  const { iv, key, data } = await prepare(input, 'encrypt')
  return new Uint8Array(await crypto.subtle.encrypt({ name: 'AES-CBC', iv }, key, data))
}

/** Fails when the padding is not whole, as it is under most wrong keys. */
export async function aesCbcDecrypt(input: AesCbcInput): Promise<Uint8Array> {
  const { iv, key, data } = await prepare(input, 'decrypt')
  const plain = new Uint8Array(await crypto.subtle.decrypt({ name: 'AES-CBC', iv }, key, data))
  // A lone padding block decrypts to nothing. Encryption refuses empty data, so such a ciphertext
  // can't have come from the function above.
  if (plain.length === 0) throw new KelvraLocalError('Decrypted data is empty')
  return plain
}

async function prepare({ iv, key, data }: AesCbcInput, usage: 'encrypt' | 'decrypt') {
  const ivBytes = bytesHelpers.toBuffer(iv)
  if (ivBytes.length === 0) throw new KelvraLocalError('Zero-length iv is not supported')
  // A CryptoKey skips the length check and the import, so it must itself permit the usage asked
  // for.
  const keyBytes = key instanceof CryptoKey ? undefined : bytesHelpers.toBuffer(key)
  if (keyBytes?.length === 0) throw new KelvraLocalError('Zero-length key is not supported')
  const dataBytes = bytesHelpers.toBuffer(data)
  if (dataBytes.length === 0) throw new KelvraLocalError('Zero-length data is not supported')
  return {
    iv: toBufferSource(ivBytes),
    key: key instanceof CryptoKey ? key : await importKey(bytesHelpers.toBuffer(key), usage),
    data: toBufferSource(dataBytes),
  }
}

function importKey(key: Uint8Array, usage: 'encrypt' | 'decrypt'): Promise<CryptoKey> {
  // Not extractable, and good for one direction only: a key imported to encrypt can't decrypt.
  return crypto.subtle.importKey('raw', toBufferSource(key), { name: 'AES-CBC', length: 256 }, false, [usage])
}
