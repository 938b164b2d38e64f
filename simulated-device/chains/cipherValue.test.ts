/*
 * Checks cipherValue against Node's own AES-256-CBC, with the key and IV derived here by hand.
 */
import { createCipheriv, createHmac } from 'node:crypto'
import { expect, it } from 'vitest'
import { cipherValue } from './cipherValue'

it('encrypts as other programs do, and decrypts only with the same questions', async () => {
  const privateKey = new Uint8Array(32).fill(7)
  const value = new TextEncoder().encode('testing message!'.repeat(2))
  const options = { privateKey, key: 'Name', ask_on_encrypt: true }
  // With ask_on_decrypt left out, the suffix is E1D0. Of the 64 bytes, the first 32 are the key
  // and the next 16 the IV.
  const secret = createHmac('sha512', privateKey).update('NameE1D0').digest()
  const cipher = createCipheriv('aes-256-cbc', secret.subarray(0, 32), secret.subarray(32, 48))
  const expected = Uint8Array.from(cipher.setAutoPadding(false).update(value))

  const encrypted = await cipherValue({ ...options, value, encrypt: true })
  expect(encrypted).toEqual(expected)
  expect(await cipherValue({ ...options, value: encrypted })).toEqual(value)
  // E0 instead of E1 derives another key, so the result is other bytes, not an error.
  expect(await cipherValue({ ...options, value: encrypted, ask_on_encrypt: false })).not.toEqual(value)
  await expect(cipherValue({ ...options, value: value.subarray(1) })).rejects.toThrow('multiple of 16')
})
