import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { toBufferSource } from '../crypto/toBufferSource'

export type AesKeyParams = { password: string; salt: Uint8Array; iterations: number }

/** Stretches a password with PBKDF2-HMAC-SHA256. The key stays inside the platform, where no script can read it. */
export async function deriveAesKey({ password, salt, iterations }: AesKeyParams): Promise<CryptoKey> {
  const bytes = bytesHelpers.utf8ToBytes(password)
  const secret = await crypto.subtle.importKey('raw', toBufferSource(bytes), 'PBKDF2', false, ['deriveKey'])
  bytes.fill(0)
  return crypto.subtle.deriveKey(
    { name: 'PBKDF2', hash: 'SHA-256', salt: toBufferSource(salt), iterations },
    secret,
    { name: 'AES-CBC', length: 256 },
    false,
    ['encrypt', 'decrypt'],
  )
}
