/*
 * Decodes passwords, and encrypts or decrypts bytes and texts under them. The string functions
 * convert to bytes and call `encryptAsync` or `decryptAsync`. These send the work to the embedded
 * page, if it is asked for and present, or get the plain password through `requirePassword` and
 * leave keys, layout and cipher to `passwordEncryption`.
 */
import { IncorrectPassword, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { TextEncoding } from '@shared/helpers/bytesHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { getWebembedSecretApi } from '../webembed'
import { decryptWithPassword, encryptWithPassword } from './passwordEncryption'
import { readSecretText } from './readSecretText'
import { decodeSensitiveTextAsync, isEncodedSensitiveText } from './sensitiveText'

type DecodePasswordParams = { password: string; key?: string; ignoreLogger?: boolean }

/** The password as the user typed it. One that isn't encoded is taken as it stands. */
export async function decodePasswordAsync({
  password,
  key,
  ignoreLogger,
}: DecodePasswordParams): Promise<string> {
  // Comes first, so that a plain password passes in the extension's UI too. Only an encoded one is
  // refused there.
  if (!isEncodedSensitiveText(password)) return password
  if (platformEnv.isExtensionUi) throw new KelvraLocalError('decodePassword can NOT be called from UI')
  return decodeSensitiveTextAsync({ encodedText: password, key, ignoreLogger })
}

/** For work that nobody may do without one. */
export async function requirePassword(params: DecodePasswordParams): Promise<string> {
  const password = await decodePasswordAsync(params)
  // An encoded empty text isn't empty itself, so it shows only after decoding.
  if (!password) throw new IncorrectPassword()
  return password
}

type EncryptAsyncParams = {
  /** Encoded, or as the user typed it. */
  password: string
  /** Texts are hex, here and below. */
  data: Uint8Array | string
  /** Idle, here and below: a password that isn't encoded is always taken as it stands. */
  allowRawPassword?: boolean
  useWebembedApi?: boolean
  /**
   * 32 bytes, or 64 hex digits. Data with a salt of its own gets a key derived for that call
   * instead of a kept one.
   */
  customSalt?: Uint8Array | string
  customIv?: Uint8Array | string
  customDecodePasswordKey?: string
  iterations?: number
}

export async function encryptAsync({
  password,
  data,
  allowRawPassword,
  useWebembedApi,
  customSalt,
  customIv,
  customDecodePasswordKey,
  iterations,
}: EncryptAsyncParams): Promise<Uint8Array> {
  if (!password) throw new IncorrectPassword()
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  if (page) {
    // The page gets the password still encoded, if it was, and hex instead of bytes. A salt or IV
    // that is absent stays absent and isn't converted.
    const encrypted = await page.encryptAsync({
      password,
      data: bytesHelpers.bytesToHex(data),
      allowRawPassword,
      customIv: customIv && bytesHelpers.bytesToHex(customIv),
      customSalt: customSalt && bytesHelpers.bytesToHex(customSalt),
      iterations,
    })
    return bytesHelpers.hexToBytes(encrypted)
  }
  return encryptWithPassword({
    password: await requirePassword({ password, key: customDecodePasswordKey }),
    data,
    salt: customSalt,
    iv: customIv,
    iterations,
  })
}

type DecryptAsyncParams = {
  /** Encoded, or as the user typed it. */
  password: string
  /** What `encryptAsync` gave, as bytes or hex. */
  data: Uint8Array | string
  allowRawPassword?: boolean
  ignoreLogger?: boolean
  useWebembedApi?: boolean
  iterations?: number
}

export async function decryptAsync({
  password,
  data,
  allowRawPassword,
  ignoreLogger,
  useWebembedApi,
  iterations,
}: DecryptAsyncParams): Promise<Uint8Array> {
  if (!password) throw new IncorrectPassword()
  const page = useWebembedApi ? getWebembedSecretApi() : undefined
  if (page) {
    const hex = bytesHelpers.bytesToHex(data)
    return bytesHelpers.hexToBytes(
      await page.decryptAsync({ password, data: hex, allowRawPassword, ignoreLogger, iterations }),
    )
  }
  const perf = ignoreLogger ? undefined : defaultLogger.account.secretPerf
  perf?.decodePassword()
  // Always muted: decoding is itself a decryption, whose key and AES steps would otherwise be
  // logged between these two marks.
  const plainPassword = await requirePassword({ password, ignoreLogger: true })
  perf?.decodePasswordDone()
  const { plain } = await decryptWithPassword({
    password: plainPassword,
    data: bytesHelpers.toBuffer(data),
    iterations,
    ignoreLogger,
  })
  return plain
}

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
  // Only after the `await`: wiped earlier, the bytes might be encrypted as zeros.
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

/**
 * `dataEncoding` describes the ciphertext here and `resultEncoding` the plain text, whereas in
 * `encryptStringAsync` `dataEncoding` describes the plain text. So what was written as `utf8` and
 * is read with the defaults comes back as hex: `é` as `c3a9`.
 */
export async function decryptStringAsync({
  data,
  dataEncoding = 'hex',
  resultEncoding = 'hex',
  ...options
}: DecryptStringParams): Promise<string> {
  const plain = await decryptAsync({ ...options, data: bytesHelpers.toBuffer(data, dataEncoding) })
  const isText = resultEncoding === 'utf8' || resultEncoding === 'utf-8'
  // A wrong key that slips past the padding check yields bytes that are hardly ever UTF-8, and the
  // strict reader then throws `IncorrectPassword`. Hex can spell any bytes, so it shows no such
  // difference.
  const result = isText ? readSecretText(plain) : bytesHelpers.bytesToText(plain, resultEncoding)
  plain.fill(0)
  return result
}
