/*
 * Shows when a seed comes from the hidden page and when from this process. The mocked page answers
 * with two bytes, while a real seed has 64, so the length tells who did the work.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { appSingletons } from '@shared/singletons/appSingletons'
import { mnemonicToSeedAsync } from './phrases/bip39'
import type { WebembedSecretApi } from './webembed'

const flag = '$kelvraAppWebembedApiWebviewInitFailed'

// Both are global state and would otherwise steer later tests to the page or away from it.
afterEach(() => {
  delete appSingletons.$webembedApiProxy
  Reflect.deleteProperty(globalThis, flag)
})

it('asks the hidden page where there is one, until it has failed', async () => {
  // Any other page function fails the test if it is called.
  const fail = () => Promise.reject(new Error('not asked'))
  const secret: WebembedSecretApi = {
    encryptAsync: fail,
    decryptAsync: fail,
    batchGetPublicKeys: fail,
    generateRootFingerprintHexAsync: fail,
    mnemonicToSeedAsync: vi.fn(async () => '0102'),
    tonMnemonicToKeyPair: fail,
    tonValidateMnemonic: fail,
  }
  appSingletons.$webembedApiProxy = { secret }
  const mnemonic = 'test test test test test test test test test test test junk'
  expect(await mnemonicToSeedAsync({ mnemonic })).toEqual(Uint8Array.of(1, 2))
  expect(await mnemonicToSeedAsync({ mnemonic, useWebembedApi: false })).toHaveLength(64)
  Reflect.set(globalThis, flag, true)
  expect(await mnemonicToSeedAsync({ mnemonic })).toHaveLength(64)
  // Neither the opt-out nor the failure flag let a second call through.
  expect(secret.mnemonicToSeedAsync).toHaveBeenCalledTimes(1)
})
