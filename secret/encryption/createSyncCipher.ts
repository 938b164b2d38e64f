import { concatBytes, randomBytes } from '@noble/hashes/utils.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { toBufferSource } from '../crypto/toBufferSource'

const IV_LENGTH = 12

export type SyncCipher = {
  /** A fresh IV, the ciphertext and its tag, as base64. */
  encrypt: (text: string) => Promise<string>
  /** Fails for whatever this secret didn't encrypt, or somebody changed. */
  decrypt: (encrypted: string) => Promise<string>
  /** Without the secret nobody can try out which name a hidden one stands for. */
  hideName: (name: string) => Promise<string>
}

/**
 * What the user's devices share and the server between them can't read. The secret must be random: it isn't stretched,
 * so that thousands of records take no noticeable time. Other devices do the same: never change the steps.
 */
export async function createSyncCipher({
  secret,
  salt,
}: {
  secret: string
  salt: string
}): Promise<SyncCipher> {
  // Keys can be made of nothing, too, and everybody has those.
  if (!secret) throw new KelvraLocalError('A secret is required')
  const root = await crypto.subtle.importKey('raw', toBytes(secret), 'HKDF', false, ['deriveKey'])
  const purpose = (info: string) => ({
    name: 'HKDF',
    hash: 'SHA-256',
    salt: toBytes(salt),
    info: toBytes(info),
  })
  const contentKey = await crypto.subtle.deriveKey(
    purpose('kelvra-sync-content'),
    root,
    { name: 'AES-GCM', length: 256 },
    false,
    ['encrypt', 'decrypt'],
  )
  const nameKey = await crypto.subtle.deriveKey(
    purpose('kelvra-sync-name'),
    root,
    { name: 'HMAC', hash: 'SHA-256', length: 256 },
    false,
    ['sign'],
  )
  return {
    async encrypt(text) {
      const iv = toBufferSource(randomBytes(IV_LENGTH))
      const encrypted = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, contentKey, toBytes(text))
      return bytesHelpers.bytesToText(concatBytes(iv, new Uint8Array(encrypted)), 'base64')
    },
    async decrypt(encrypted) {
      const bytes = toBufferSource(bytesHelpers.toBuffer(encrypted, 'base64'))
      const iv = bytes.subarray(0, IV_LENGTH)
      const plain = await crypto.subtle
        .decrypt({ name: 'AES-GCM', iv }, contentKey, bytes.subarray(IV_LENGTH))
        .catch(() => {
          throw new KelvraLocalError('The record was encrypted under another secret, or changed')
        })
      return bytesHelpers.bytesToText(new Uint8Array(plain))
    },
    hideName: async (name) =>
      bytesHelpers.bytesToHex(new Uint8Array(await crypto.subtle.sign('HMAC', nameKey, toBytes(name)))),
  }
}

const toBytes = (text: string) => toBufferSource(bytesHelpers.utf8ToBytes(text))
