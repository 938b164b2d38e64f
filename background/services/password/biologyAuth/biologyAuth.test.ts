/*
 * Exercises the sealed password copy, the outcome of a failed check and the on/off setting,
 * without a real sensor or keychain. The first tests call utilities built over an in-memory store
 * and a device whose enrolment can be changed. The last one routes the shared utilities to such a
 * set, so that the password service runs its own flow against it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createMemorySecureItems } from '@platform/memory/secureItems'
import type { BiometricResult } from '@platform/ports/biometrics'
import { BiologyAuthFailed, IncorrectPassword } from '@shared/errors'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { createTestBackground } from '@background/testing/createTestBackground'
import { settingsPersistAtom } from '@background/states/atoms'
import { biologyAuthUtils } from './biologyAuthUtils'
import { createBiologyAuthUtils } from './createBiologyAuthUtils'
import { handleBiologyAuthError } from './handleBiologyAuthError'

// The last test spies on the shared module object, so its replacements would otherwise stay in
// place for later tests.
afterEach(() => vi.restoreAllMocks())

function setUp({ isEnrolled = true } = {}) {
  const secureItems = createMemorySecureItems()
  const device = { isEnrolled }
  const utils = createBiologyAuthUtils({
    biometrics: {
      hasHardware: async () => true,
      isEnrolled: async () => device.isEnrolled,
      kinds: async () => ['fingerprint'],
      authenticate: async () => ({ success: true }),
    },
    secureItems,
    getInstallationKey: async () => 'of this installation',
  })
  return { utils, device, secureItems }
}

it('keeps a copy of the password that only this installation can open', async () => {
  const { utils, secureItems } = setUp()
  await expect(utils.getPassword()).rejects.toThrow('No password')
  await utils.savePassword(await encodeSensitiveTextAsync({ text: 'a password' }))
  const stored = (await secureItems.get('password')) ?? ''
  // Decoding without the installation key fails, while getPassword unseals with that key and
  // encodes the text again under the default one.
  await expect(decodeSensitiveTextAsync({ encodedText: stored })).rejects.toThrow(IncorrectPassword)
  expect(await decodeSensitiveTextAsync({ encodedText: await utils.getPassword() })).toBe('a password')
})

it('keeps none where nothing is enrolled, and drops one from before', async () => {
  const { utils, device, secureItems } = setUp({ isEnrolled: false })
  // This value is plain text, so savePassword first seals it under 'v4Password' and then removes
  // it from 'password', the only name checked below.
  await secureItems.set({ name: 'password', value: 'from before' })
  await utils.savePassword(await encodeSensitiveTextAsync({ text: 'a password' }))
  expect(await secureItems.get('password')).toBeUndefined()
  // Support was memoized as false during savePassword, so enrolling now changes nothing for this
  // instance.
  device.isEnrolled = true
  expect(await utils.biologyAuthenticate()).toEqual({ success: false, error: 'no supported' })
})

// A cancel gets an empty message even with a warning, another failure passes its warning on, and
// one without a warning becomes BiologyAuthFailed.
it.each<[BiometricResult, object]>([
  [
    { success: false, error: 'user_cancel', warning: 'Cancelled' },
    { name: 'user_cancel', message: '', cause: 'biology_native_error' },
  ],
  [
    { success: false, error: 'lockout', warning: 'Too many tries' },
    { name: 'lockout', message: 'Too many tries', cause: 'biology_native_error' },
  ],
  [{ success: false, error: 'lockout' }, new BiologyAuthFailed()],
])('a failed check %o', (result, error) => {
  expect(() => handleBiologyAuthError(result)).toThrow(expect.objectContaining(error))
})

it('unlocks by the copy, and switches itself off when that is unreadable', async () => {
  const { servicePassword } = createTestBackground().backgroundApi
  const isOn = async () => (await settingsPersistAtom.get()).isBiologyAuthSwitchOn
  const { utils } = setUp()
  vi.spyOn(biologyAuthUtils, 'isSupportBiologyAuth').mockImplementation(utils.isSupportBiologyAuth)
  vi.spyOn(biologyAuthUtils, 'biologyAuthenticate').mockImplementation(utils.biologyAuthenticate)
  vi.spyOn(biologyAuthUtils, 'savePassword').mockImplementation(utils.savePassword)
  vi.spyOn(biologyAuthUtils, 'getPassword').mockImplementation(utils.getPassword)

  // The check itself succeeds here; it is the empty cache that stops the switch, before anything
  // is saved.
  await expect(servicePassword.setBiologyAuthEnable(true)).rejects.toThrow('no catch password')
  await servicePassword.setCachedPassword({
    password: await encodeSensitiveTextAsync({ text: 'a password' }),
  })
  await servicePassword.setBiologyAuthEnable(true)
  expect(await isOn()).toBe(true)
  const encodedText = await servicePassword.getBiologyAuthPassword()
  expect(await decodeSensitiveTextAsync({ encodedText })).toBe('a password')

  // Removes the copy behind the service's back, so the check still passes but getPassword throws,
  // which turns the setting off.
  await utils.deletePassword()
  await expect(servicePassword.getBiologyAuthPassword()).rejects.toThrow(BiologyAuthFailed)
  expect(await isOn()).toBe(false)
})
