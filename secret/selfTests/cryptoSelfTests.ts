/*
 * Runs the crypto functions on fixed inputs and returns, for each test, a mark beside the expected
 * and actual values. Each sample only lists its tests, which then run in order through the shared
 * task runner. Key generation has no known answer, so its length and the absence of repeats are
 * tested instead.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { aesCbcDecrypt, aesCbcEncrypt } from '../crypto/aesCbc'
import { generateKey } from '../crypto/generateKey'
import { hash160, sha256, sha512Pro } from '../crypto/hash'
import { pbkdf2, pbkdf2Sync } from '../crypto/pbkdf2'
import { pbkdf2BackEnds } from '../crypto/pbkdf2BackEnds'
import { runAppCryptoTestTask } from './runAppCryptoTestTask'
import type { AppCryptoTestParams, AppCryptoTestResult } from './runAppCryptoTestTask'

// Known answers that a developer can check on a device.

/** One after the other, so that none slows the next. */
async function runAll(tests: AppCryptoTestParams[]): Promise<{ tasks: AppCryptoTestResult[] }> {
  const tasks: AppCryptoTestResult[] = []
  // A test that throws becomes a result in the runner, so the ones after it still run.
  for (const test of tests) tasks.push(await runAppCryptoTestTask(test))
  return { tasks }
}

export function $testSampleForPbkdf2() {
  const password = bytesHelpers.utf8ToBytes('password123')
  const salt = bytesHelpers.utf8ToBytes('salt')
  const expect = 'c56901b594261452a36c64417b8867198eef4bfc53f56e5d7bb3c7f2a52df6ea'
  // Every back end is tried by itself, then the two public functions. One that throws
  // NotImplemented is marked as not on this platform, not as failed.
  const engines = Object.entries({ ...pbkdf2BackEnds, pbkdf2Sync, pbkdf2 })
  // Only password and salt are passed, so the expected value also pins the defaults of these
  // functions: changing one there fails the test.
  return runAll(engines.map(([name, derive]) => ({ name, expect, fn: () => derive({ password, salt }) })))
}

export function $testSampleForAesCbc() {
  const key = '603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4'
  const iv = '000102030405060708090a0b0c0d0e0f'
  // Exactly one block of 16 bytes. Padding then adds a whole block, which is why the encrypted
  // text has 32 bytes.
  const plain = '6bc1bee22e409f96e93d7e117393172a'
  const encrypted = 'f58c4c04d6e5f1ba779eabfb5f7bfbd6485a5c81519cf378fa36d42b8547edc0'
  return runAll([
    { name: 'aesCbcEncrypt', expect: encrypted, fn: () => aesCbcEncrypt({ iv, key, data: plain }) },
    { name: 'aesCbcDecrypt', expect: plain, fn: () => aesCbcDecrypt({ iv, key, data: encrypted }) },
  ])
}

export function $testSampleForHash() {
  const data = bytesHelpers.utf8ToBytes('abc')
  return runAll([
    {
      name: 'sha256',
      expect: 'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad',
      fn: () => sha256(data),
    },
    { name: 'hash160', expect: 'bb1be98c142444d7a56aa3981c3942a978e4dc33', fn: () => hash160(data) },
    {
      name: 'sha512Pro',
      expect:
        'ddaf35a193617abacc417349ae20413112e6fa4e89a97ea20a9eeee64b55d39a' +
        '2192992a274fc1a836ba3c23a3feebbd454d4423643ce80e2a9ac94fa54ca49f',
      fn: () => sha512Pro({ data: 'abc' }),
    },
  ])
}

export function $testSampleForKeyGen() {
  return runAll([
    { name: 'length in bytes', expect: '32', fn: () => String(generateKey().length) },
    {
      name: 'different keys of 100',
      expect: '100',
      // A set drops repeats, so two equal keys among the 100 would give "99".
      fn: () =>
        String(new Set(Array.from({ length: 100 }, () => bytesHelpers.bytesToHex(generateKey()))).size),
    },
  ])
}
