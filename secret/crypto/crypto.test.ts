/*
 * Holds the primitives to published vectors and to each other: PBKDF2 and AES-CBC must give known
 * answers, the PBKDF2 engines must agree, and both sides of a key exchange must reach one secret.
 * Error messages for empty or malformed input are pinned as well. The developer's self-tests run
 * here too.
 */
import { describe, expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { $testSampleForAesCbc, $testSampleForHash, $testSampleForKeyGen } from '../selfTests/cryptoSelfTests'
import { runAppCryptoTestTask } from '../selfTests/runAppCryptoTestTask'
import { aesCbcDecrypt, aesCbcEncrypt } from './aesCbc'
import { ECDHE } from './ecdhe'
import { sha512Pro } from './hash'
import { pbkdf2, pbkdf2Sync } from './pbkdf2'
import { pbkdf2BackEnds } from './pbkdf2BackEnds'

const { bytesToHex, textToHex, utf8ToBytes } = bytesHelpers

describe('PBKDF2', () => {
  // 64 bytes take two SHA-256 blocks, so these vectors also cover the joining of blocks, which the
  // default of 32 bytes would not.
  it('gives the answers of RFC 7914', async () => {
    const [first, second] = await Promise.all([
      pbkdf2({ password: textToHex('passwd'), salt: textToHex('salt'), iterations: 1, keyLength: 64 }),
      pbkdf2({ password: textToHex('Password'), salt: textToHex('NaCl'), iterations: 80_000, keyLength: 64 }),
    ])
    expect(bytesToHex(first)).toBe(
      '55ac046e56e3089fec1691c22544b605f94185216dde0465e68b9d57c20dacbc' +
        '49ca9cccf179b645991664b39d77ef317c71b845b1e30bd509112041d3a19783',
    )
    expect(bytesToHex(second)).toBe(
      '4ddcd8f60b98be21830cee5ef22701f9641a4418d04c0414aeff08876b34ab56' +
        'a1d425a1225833549adb841b51c9b3176a272bdebba1d078478f62b397f33c8d',
    )
  })

  it('gives one key with every engine that is here', async () => {
    // Three rounds keep this short. No key length is given, so the shared default of 32 bytes is
    // covered too.
    const input = { password: utf8ToBytes('passwd'), salt: utf8ToBytes('salt'), iterations: 3 }
    const engines = Object.entries({ ...pbkdf2BackEnds, pbkdf2Sync })
    const keys = await Promise.all(
      engines.map(async ([name, derive]) => {
        // The expected key comes from pbkdf2 itself, so this shows agreement only; the vectors
        // above tie that engine to the standard.
        const task = { name, expect: bytesToHex(await pbkdf2(input)), fn: () => derive(input) }
        const { result, error } = await runAppCryptoTestTask(task)
        return [name, error ?? result]
      }),
    )
    // The last two look for pbkdf2 on the global crypto object, where Web Cryptography has none,
    // so a refusal is the right outcome. They stand after the spread to replace its ticks.
    expect(Object.fromEntries(keys)).toEqual({
      ...Object.fromEntries(engines.map(([name]) => [name, '✅'])),
      pbkdf2ByRNCrypto: 'This platform has no such PBKDF2',
      pbkdf2ByRNCryptoSync: 'This platform has no such PBKDF2',
    })
  })

  it('refuses an empty password or salt', async () => {
    await expect(pbkdf2({ password: '', salt: '00' })).rejects.toThrow(
      'Zero-length password is not supported',
    )
    // The synchronous form throws at once instead of rejecting, hence the wrapping function.
    expect(() => pbkdf2Sync({ password: '00', salt: '' })).toThrow('Zero-length salt is not supported')
  })
})

describe('AES-CBC', () => {
  const key = '603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4'
  const iv = '000102030405060708090a0b0c0d0e0f'

  it('gives the answer of NIST SP 800-38A, with a padding block behind it', async () => {
    const data =
      '6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51' +
      '30c81c46a35ce411e5fbc1191a0a52eff69f2445df4f9b17ad2b417be66c3710'
    const encrypted = bytesToHex(await aesCbcEncrypt({ iv, key, data }))
    expect(encrypted.slice(0, data.length)).toBe(
      'f58c4c04d6e5f1ba779eabfb5f7bfbd69cfc4e967edb808d679f777bc6702c7d' +
        '39f23369a9d9bacfa530e26304231461b2eb05e2c39be9fcda6c19078c6a9d1b',
    )
    // The 64 bytes fill four blocks exactly, so PKCS#7 adds a whole fifth one: 16 bytes, or 32 hex
    // characters.
    expect(encrypted).toHaveLength(data.length + 32)
    expect(bytesToHex(await aesCbcDecrypt({ iv, key, data: encrypted }))).toBe(data)
  })

  it.each([
    [{ iv: '', key, data: '00' }, 'Zero-length iv is not supported'],
    [{ iv, key: '', data: '00' }, 'Zero-length key is not supported'],
    [{ iv, key, data: '' }, 'Zero-length data is not supported'],
  ])('refuses what is empty: %#', async (input, message) => {
    await expect(aesCbcEncrypt(input)).rejects.toThrow(message)
    // The checks for emptiness come before any decryption, so it doesn't matter that '00' is no
    // whole block.
    await expect(aesCbcDecrypt(input)).rejects.toThrow(message)
  })
})

it('passes the self-tests that a developer can run on a device', async () => {
  const runs = await Promise.all([$testSampleForAesCbc(), $testSampleForHash(), $testSampleForKeyGen()])
  expect(runs.flatMap(({ tasks }) => tasks).filter(({ result }) => result !== '✅')).toEqual([])
})

it('runs SHA-512 over the last digest and the salt', async () => {
  const salt = utf8ToBytes('pepper')
  // One run without a salt over the joined text equals the first round over 'text' with the salt
  // 'pepper'.
  const once = await sha512Pro({ data: 'textpepper' })
  // Web Cryptography does the second round, which checks the joining against another SHA-512.
  const hash = new Uint8Array(await crypto.subtle.digest('SHA-512', Uint8Array.of(...once, ...salt)))
  expect(await sha512Pro({ data: 'text', iterations: 2, iterationSalt: 'pepper' })).toEqual(hash)
})

describe('ECDHE', () => {
  it('gives both sides the same secret', async () => {
    const [ours, theirs] = [await ECDHE.generateECDHEKeyPair(), await ECDHE.generateECDHEKeyPair()]
    const secret = await ECDHE.getSharedSecret({ privateKey: ours.privateKey, publicKey: theirs.publicKey })
    // 02 or 03 for the parity of y, then the 32 bytes of x.
    expect(secret).toMatch(/^0[23][0-9a-f]{64}$/)
    expect(await ECDHE.getSharedSecret({ privateKey: theirs.privateKey, publicKey: ours.publicKey })).toBe(
      secret,
    )
  })

  it('refuses keys of another form, and a point that is none', async () => {
    // An uncompressed public key has 130 hex characters instead of 66, so the pair fails as it
    // stands.
    const { privateKey, publicKey } = await ECDHE.generateECDHEKeyPair({ isCompressed: false })
    const get = (keys: Partial<{ privateKey: string; publicKey: string }>) =>
      ECDHE.getSharedSecret({ privateKey, publicKey, ...keys })
    await expect(get({})).rejects.toThrow('Invalid public key')
    // The first is too short; the second has the right length, but an x among its hex digits.
    for (const other of ['ab', `0x${privateKey.slice(2)}`]) {
      await expect(get({ privateKey: other })).rejects.toThrow('Invalid private key')
    }
    // Passes the check of length and digits, but no compressed point begins with 05, so the curve
    // library throws.
    await expect(get({ publicKey: `05${'00'.repeat(32)}` })).rejects.toThrow('Invalid shared secret')
  })
})
