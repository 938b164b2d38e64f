/*
 * Wraps `encryptAsync` and `decryptAsync` for callers that hold strings. The text becomes bytes,
 * goes through the cipher and comes back as a string, and the plain bytes are then overwritten
 * with zeros.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { TextEncoding } from '@shared/helpers/bytesHelpers'
import { decryptAsync } from './decryptAsync'
import { encryptAsync } from './encryptAsync'
import { readSecretText } from './readSecretText'

type EncryptStringParams = {
  password: string
  data: string
  dataEncoding: TextEncoding
  allowRawPassword?: boolean
}

/** `encryptAsync` as hex. */
export async function encryptStringAsync({
  password,
  data,
  dataEncoding,
  allowRawPassword,
}: EncryptStringParams): Promise<string> {
  const bytes = bytesHelpers.toBuffer(data, dataEncoding)
  const encrypted = await encryptAsync({ password, data: bytes, allowRawPassword })
  // Must follow the `await`, as the cipher may still be reading these bytes before that.
  bytes.fill(0)
  return bytesHelpers.bytesToHex(encrypted)
}

type DecryptStringParams = {
  password: string
  data: string
  dataEncoding?: TextEncoding
  resultEncoding?: TextEncoding
  allowRawPassword?: boolean
  iterations?: number
}

export async function decryptStringAsync({
  data,
  dataEncoding = 'hex',
  resultEncoding = 'hex',
  ...options
}: DecryptStringParams): Promise<string> {
  const plain = await decryptAsync({ ...options, data: bytesHelpers.toBuffer(data, dataEncoding) })
  const isText = resultEncoding === 'utf8' || resultEncoding === 'utf-8'
  // Bytes from a wrong key are rarely valid UTF-8, so `readSecretText` can still report one here.
  // Both branches build their string before the bytes are wiped.
  const result = isText ? readSecretText(plain) : bytesHelpers.bytesToText(plain, resultEncoding)
  plain.fill(0)
  return result
}
