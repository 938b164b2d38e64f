/*
 * Runs encryption under a password, sensitive texts and password markers through the real cipher
 * and key store. Cases write something and read it back, or try a wrong password, key, count or
 * form to see which error comes out. Slices of the output pin down the layout: 32 bytes of salt,
 * 16 of IV, then the ciphertext.
 */
import { afterEach, describe, expect, it } from 'vitest'
import { IncorrectPassword, KelvraLocalError } from '@shared/errors'
import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { xorEncrypt } from '../crypto/xor'
import { decryptAsync } from './encryption'
import { encryptAsync } from './encryption'
import { clearDerivedKeys, keepDerivedKeys } from './keepDerivedKeys'
import {
  decodeSensitiveTextAsync,
  encodeKeyPrefix,
  encodeSensitiveTextAsync,
  ensureSensitiveTextEncoded,
  isEncodedSensitiveText,
} from './sensitiveText'
import { decryptStringAsync, encryptStringAsync } from './encryption'
import {
  decryptVerifyString,
  encryptVerifyString,
  fixV4VerifyStringToV5,
  isPasscodeVerifyString,
} from './verifyString'

// The key store belongs to the module, so without this a salt kept in one case could turn up in
// the output of the next.
afterEach(clearDerivedKeys)

const data = bytesHelpers.utf8ToBytes('geheim')
/** With random ones, one wrong password in 256 finds something that looks whole. */
const fixed = { customSalt: '01'.repeat(32), customIv: '02'.repeat(16) }

describe('encryption under a password', () => {
  it('takes the password plain or encoded, and shows a wrong or missing one as such', async () => {
    const password = await encodeSensitiveTextAsync({ text: 'correct horse' })
    const encrypted = await encryptAsync({ password, data, ...fixed })
    expect(await decryptAsync({ password: 'correct horse', data: encrypted })).toEqual(data)
    await expect(decryptAsync({ password: 'wrong', data: encrypted })).rejects.toThrow(IncorrectPassword)
    await expect(decryptAsync({ password: '', data: encrypted })).rejects.toThrow(IncorrectPassword)
    await expect(encryptAsync({ password: '', data })).rejects.toThrow(IncorrectPassword)
  })

  it('needs the same number of iterations to read', async () => {
    // The count isn't stored with the data, so 6 instead of 5 simply derives another key. The
    // fixed salt and IV make the outcome the same on every run.
    const encrypted = await encryptAsync({ password: 'a', data, iterations: 5, ...fixed })
    expect(await decryptAsync({ password: 'a', data: encrypted, iterations: 5 })).toEqual(data)
    await expect(decryptAsync({ password: 'a', data: encrypted, iterations: 6 })).rejects.toThrow(
      IncorrectPassword,
    )
  })

  it('uses a fresh IV each time, and refuses a salt that would shift the layout', async () => {
    const [first, second] = [
      await encryptAsync({ password: 'a', data }),
      await encryptAsync({ password: 'a', data }),
    ]
    // Bytes 32 to 47 hold the IV. The salt before it isn't compared, as both writes may share the
    // one kept for this password.
    expect(first.slice(32, 48)).not.toEqual(second.slice(32, 48))
    // Hex `0011` is 2 bytes. Written as a salt, it would pull the IV and the ciphertext 30 bytes
    // forward.
    await expect(encryptAsync({ password: 'a', data, customSalt: '0011' })).rejects.toThrow(
      'Expected 32 bytes',
    )
  })

  it('reads and writes hex unless told otherwise', async () => {
    // `é` is c3 a9 in UTF-8, so the default result shows the bytes and `utf8` the letter.
    const encrypted = await encryptStringAsync({ password: 'a', data: 'é', dataEncoding: 'utf8' })
    expect(await decryptStringAsync({ password: 'a', data: encrypted })).toBe('c3a9')
    expect(await decryptStringAsync({ password: 'a', data: encrypted, resultEncoding: 'utf8' })).toBe('é')
  })
})

describe('sensitive text', () => {
  it('comes back from its encoded form, which is new each time', async () => {
    const encoded = await encodeSensitiveTextAsync({ text: 'word 🔑' })
    expect(encoded).not.toBe(await encodeSensitiveTextAsync({ text: 'word 🔑' }))
    // Encoding twice must not wrap twice, or one decoding would give back another `kelvra-aes::`
    // text instead of the word.
    expect(await encodeSensitiveTextAsync({ text: encoded })).toBe(encoded)
    expect(await decodeSensitiveTextAsync({ encodedText: encoded })).toBe('word 🔑')
    expect(await decodeSensitiveTextAsync({ encodedText: 'plain' })).toBe('plain')
    expect([isEncodedSensitiveText(encoded), isEncodedSensitiveText('plain')]).toEqual([true, false])
    expect(() => ensureSensitiveTextEncoded('plain')).toThrow('Sensitive text is not encoded')
  })

  it('is the same under the same salt and IV', async () => {
    const params = { text: 'a', customSalt: '01'.repeat(32), customIv: '02'.repeat(16) }
    expect(await encodeSensitiveTextAsync(params)).toBe(await encodeSensitiveTextAsync(params))
  })

  it("keeps to a caller's key", async () => {
    const key = `${encodeKeyPrefix}installation`
    const encodedText = await encodeSensitiveTextAsync({ text: 'a', key })
    expect(await decodeSensitiveTextAsync({ encodedText, key })).toBe('a')
    // With no key given, the run's own is used, which doesn't fit here. An empty key isn't the
    // same as none, and is refused.
    await expect(decodeSensitiveTextAsync({ encodedText })).rejects.toThrow(IncorrectPassword)
    await expect(encodeSensitiveTextAsync({ text: 'a', key: '' })).rejects.toThrow('key is required')
  })

  it('is still read in its old form', async () => {
    // Put together by hand, because `encodeSensitiveTextAsync` writes the `kelvra-aes::` form
    // only.
    const encodedText = `kelvra-xor::${xorEncrypt({ data: 'é old', key: 'key' })}`
    expect(await decodeSensitiveTextAsync({ encodedText, key: 'key' })).toBe('é old')
    expect(() => xorEncrypt({ data: 'a', key: '' })).toThrow('Key is required')
  })
})

describe('password marker', () => {
  it('proves its password alone and tells how it is entered', async () => {
    const verifyString = await encryptVerifyString({ password: '123456' })
    expect(isPasscodeVerifyString(verifyString)).toBe(true)
    expect(isPasscodeVerifyString(await encryptVerifyString({ password: '1234567' }))).toBe(false)
    expect(await decryptVerifyString({ password: '123456', verifyString })).toBe(DEFAULT_VERIFY_STRING)
    // Salt and IV are random here, so a wrong key may now and then pass the padding check. The
    // comparison with the constant still turns it down.
    await expect(decryptVerifyString({ password: '123457', verifyString })).rejects.toThrow(IncorrectPassword)

    // The old form is the bare hex. It comes back with `password:` in front, even for a six-digit
    // one, and must still open.
    const oldMarker = verifyString.replace('passcode:', '')
    const fixed = fixV4VerifyStringToV5({ verifyString: oldMarker })
    expect(await decryptVerifyString({ password: '123456', verifyString: fixed })).toBe(DEFAULT_VERIFY_STRING)
  })

  it('does not blame the password for a damaged marker', async () => {
    const verifyString = await encryptVerifyString({ password: '123456' })
    // Without its last byte, the hex no longer divides into 16-byte blocks. `readMarker` turns
    // these away before the password is even decoded, so no key is tried.
    for (const damaged of [verifyString.slice(0, -2), DEFAULT_VERIFY_STRING, '']) {
      const check = decryptVerifyString({ password: '123456', verifyString: damaged })
      await expect(check).rejects.toThrow(KelvraLocalError)
    }
  })

  it('lends its salt to all that is written after an unlock', async () => {
    const verifyString = await encryptVerifyString({ password: '123456' })
    // Characters 9 to 72 are the salt: `passcode:` takes 9, then 64 hex digits stand for 32 bytes.
    // The second marker renews it.
    expect(await encryptVerifyString({ password: '123456' })).not.toContain(verifyString.slice(9, 73))
    // Drops the second marker's salt, so that the one found below can only come from opening the
    // first marker.
    clearDerivedKeys()
    await decryptVerifyString({ password: '123456', verifyString })
    await keepDerivedKeys({ password: await encodeSensitiveTextAsync({ text: '123456' }) })
    const encrypted = await encryptStringAsync({ password: '123456', data: 'a', dataEncoding: 'utf8' })
    expect(encrypted.slice(0, 64)).toBe(verifyString.slice(9, 73))
  })
})
