import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { equalBytes } from '../crypto/equalBytes'
import { AES256_IV_LENGTH, PBKDF2_SALT_LENGTH } from '../consts'
import { aesCbcEncrypt } from '../crypto/aesCbc'
import { derivedKeys } from './derivedKeys'
import { requirePassword } from './encryption'

const sealKeyLabel = bytesHelpers.utf8ToBytes('the key that seals plain records')

/** What the password's stretched key makes of a fixed text. The key itself can only encrypt. */
async function seal(text: string, key: CryptoKey): Promise<Uint8Array> {
  const encrypted = await aesCbcEncrypt({ iv: new Uint8Array(AES256_IV_LENGTH), key, data: sealKeyLabel })
  const sealKey = encrypted.subarray(0, sealKeyLabel.length)
  return hmac(sha256, sealKey, bytesHelpers.utf8ToBytes(text))
}

/** Binds a text that is stored in the open to the password: without it, nobody can change the text unnoticed. */
export async function sealText({ password, text }: { password: string; text: string }): Promise<string> {
  const { salt, key } = derivedKeys.getForEncryption(await requirePassword({ password }))
  return bytesHelpers.bytesToHex(salt) + bytesHelpers.bytesToHex(await seal(text, await key))
}

/** Whether `sealText` gave this for the same text and password. */
export async function isSealOf({
  seal: stored,
  password,
  text,
}: {
  seal: string
  password: string
  text: string
}): Promise<boolean> {
  if (!/^[0-9a-f]{128}$/.test(stored)) return false
  const bytes = bytesHelpers.hexToBytes(stored)
  const salt = bytes.subarray(0, PBKDF2_SALT_LENGTH)
  const plainPassword = await requirePassword({ password })
  const key = await derivedKeys.getForDecryption({ password: plainPassword, salt })
  return equalBytes(await seal(text, key), bytes.subarray(PBKDF2_SALT_LENGTH))
}
