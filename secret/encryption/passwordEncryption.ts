/*
 * Turns a plain password and data into salt, IV and ciphertext, and back. At the default iteration
 * count keys come from `derivedKeys`, unless the writer brings a salt; other counts stretch the
 * password anew on each call. The reader finds salt and IV at the front of the data, but must be
 * told the count. It hands back salt and key too, so that a caller can have them kept.
 */
import { concatBytes, randomBytes } from '@noble/hashes/utils.js'
import { IncorrectPassword, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import {
  AES256_IV_LENGTH,
  ENCRYPTED_DATA_OFFSET,
  PBKDF2_NUM_OF_ITERATIONS,
  PBKDF2_SALT_LENGTH,
} from '../consts'
import { aesCbcDecrypt, aesCbcEncrypt } from '../crypto/aesCbc'
import { deriveAesKey } from './deriveAesKey'
import { derivedKeys } from './derivedKeys'

type EncryptParams = {
  /** As the user typed it. */
  password: string
  /** Texts are hex, here and below. */
  data: Uint8Array | string
  salt?: Uint8Array | string
  iv?: Uint8Array | string
  iterations?: number
}

/** Salt, IV and AES-256-CBC ciphertext, in this order. */
export async function encryptWithPassword({
  password,
  data,
  salt,
  iv = randomBytes(AES256_IV_LENGTH),
  iterations = PBKDF2_NUM_OF_ITERATIONS,
}: EncryptParams): Promise<Uint8Array> {
  // The key store is asked only at the default count and when it may choose the salt. With no salt
  // but `iterations: 1`, the key is derived once, under a fresh random salt.
  const derived =
    salt === undefined && iterations === PBKDF2_NUM_OF_ITERATIONS
      ? derivedKeys.getForEncryption(password)
      : deriveOnce({ password, salt: salt ?? randomBytes(PBKDF2_SALT_LENGTH), iterations })
  const ivBytes = toBytes(iv, AES256_IV_LENGTH)
  // For 6 bytes of data that makes 32 of salt, 16 of IV and one padded block of 16, 64 in all.
  return concatBytes(
    derived.salt,
    ivBytes,
    await aesCbcEncrypt({ iv: ivBytes, key: await derived.key, data }),
  )
}

function deriveOnce(params: { password: string; salt: Uint8Array | string; iterations: number }) {
  const salt = toBytes(params.salt, PBKDF2_SALT_LENGTH)
  return { salt, key: deriveAesKey({ ...params, salt }) }
}

/** Another length would shift what follows it, and the data could never be read again. */
function toBytes(value: Uint8Array | string, length: number): Uint8Array {
  const bytes = bytesHelpers.toBuffer(value)
  if (bytes.length !== length) throw new KelvraLocalError(`Expected ${length} bytes, got ${bytes.length}`)
  return bytes
}

type DecryptParams = { password: string; data: Uint8Array; iterations?: number; ignoreLogger?: boolean }

/** A key that doesn't fit always shows as `IncorrectPassword`, never as a fault of the cipher. */
export async function decryptWithPassword({
  password,
  data,
  iterations = PBKDF2_NUM_OF_ITERATIONS,
  ignoreLogger,
}: DecryptParams): Promise<{ plain: Uint8Array; salt: Uint8Array; key: CryptoKey }> {
  const perf = ignoreLogger ? undefined : defaultLogger.account.secretPerf
  const salt = data.slice(0, PBKDF2_SALT_LENGTH)
  perf?.keyFromPasswordAndSalt()
  const key = await (iterations === PBKDF2_NUM_OF_ITERATIONS
    ? derivedKeys.getForDecryption({ password, salt })
    : deriveAesKey({ password, salt, iterations }))
  perf?.keyFromPasswordAndSaltDone()
  perf?.decryptAES()
  try {
    const iv = data.subarray(PBKDF2_SALT_LENGTH, ENCRYPTED_DATA_OFFSET)
    // The `await` has to stay inside the `try`, or a failing cipher would get past the `catch`.
    // Faults in deriving the key arise earlier and keep their own error.
    return { plain: await aesCbcDecrypt({ iv, key, data: data.subarray(ENCRYPTED_DATA_OFFSET) }), salt, key }
  } catch {
    throw new IncorrectPassword()
  } finally {
    perf?.decryptAESDone()
  }
}
