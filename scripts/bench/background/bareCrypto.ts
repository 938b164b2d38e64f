// What the platform's cryptography takes by itself, in the form in which the wallet uses it.

const iv = crypto.getRandomValues(new Uint8Array(16))

/** A key from a password. */
export async function stretch(): Promise<CryptoKey> {
  const password = new TextEncoder().encode('correct horse')
  const secret = await crypto.subtle.importKey('raw', password, 'PBKDF2', false, ['deriveKey'])
  const salt = crypto.getRandomValues(new Uint8Array(32))
  return crypto.subtle.deriveKey(
    { name: 'PBKDF2', hash: 'SHA-256', salt, iterations: 600_000 },
    secret,
    { name: 'AES-CBC', length: 256 },
    false,
    ['encrypt', 'decrypt'],
  )
}

export const encrypt = (key: CryptoKey, data: Uint8Array<ArrayBuffer>) =>
  crypto.subtle.encrypt({ name: 'AES-CBC', iv }, key, data)

export const decrypt = (key: CryptoKey, data: ArrayBuffer) =>
  crypto.subtle.decrypt({ name: 'AES-CBC', iv }, key, data)
