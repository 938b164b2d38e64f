import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { generateKey } from '../crypto/generateKey'
import { xorDecrypt } from '../crypto/xor'
import { decryptWithPassword, encryptWithPassword } from './passwordEncryption'
import { readSecretText } from './readSecretText'

const AES_PREFIX = 'kelvra-aes::'
/** Only read, never written. */
const XOR_PREFIX = 'kelvra-xor::'

/** The only form in which passwords, phrases and private keys cross between screens and services. */
export type EncodedSensitiveText = `${typeof AES_PREFIX | typeof XOR_PREFIX}${string}`

/** Before the installation's own key, under which texts are encoded that must outlive the run. */
export const encodeKeyPrefix = 'kelvra-installation-key::'

/** Lives as long as the process and is stored nowhere. */
const keyOfThisRun = bytesHelpers.bytesToHex(generateKey())

/** A random key gains nothing from stretching; of a caller's key nobody knows how random it is. */
function getKey(key: string | undefined) {
  if (key === undefined) return { password: keyOfThisRun, iterations: 1 }
  if (!key) throw new KelvraLocalError('Sensitive text key is required')
  return { password: key }
}

export function isEncodedSensitiveText(text: string): text is EncodedSensitiveText {
  return text.startsWith(AES_PREFIX) || text.startsWith(XOR_PREFIX)
}

export function ensureSensitiveTextEncoded(text: string): asserts text is EncodedSensitiveText {
  if (!isEncodedSensitiveText(text)) throw new KelvraLocalError('Sensitive text is not encoded')
}

type EncodeParams = {
  text: string
  key?: string
  customIv?: Uint8Array | string
  customSalt?: Uint8Array | string
}

/** What is encoded already comes back unchanged. */
export async function encodeSensitiveTextAsync({
  text,
  key,
  customIv,
  customSalt,
}: EncodeParams): Promise<EncodedSensitiveText> {
  const keyInEffect = getKey(key)
  if (isEncodedSensitiveText(text)) return text
  const data = bytesHelpers.utf8ToBytes(text)
  const encrypted = await encryptWithPassword({
    ...keyInEffect,
    data,
    iv: customIv,
    salt: customSalt,
  })
  data.fill(0)
  return `${AES_PREFIX}${bytesHelpers.bytesToHex(encrypted)}`
}

type DecodeParams = { encodedText: string; key?: string; ignoreLogger?: boolean }

/** A text that isn't encoded comes back unchanged. */
export async function decodeSensitiveTextAsync({
  encodedText,
  key,
  ignoreLogger,
}: DecodeParams): Promise<string> {
  const keyInEffect = getKey(key)
  if (encodedText.startsWith(XOR_PREFIX)) {
    return xorDecrypt({ encryptedDataHex: encodedText.slice(XOR_PREFIX.length), key: keyInEffect.password })
  }
  if (!encodedText.startsWith(AES_PREFIX)) return encodedText
  const data = bytesHelpers.hexToBytes(encodedText.slice(AES_PREFIX.length))
  const { plain } = await decryptWithPassword({ ...keyInEffect, data, ignoreLogger })
  const text = readSecretText(plain)
  plain.fill(0)
  return text
}
