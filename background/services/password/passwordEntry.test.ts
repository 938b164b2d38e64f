/*
 * Checks which passwords may be entered, which failures count as wrong attempts, and how long the
 * entry is then blocked. The count and the end of the block lie in passwordPersistAtom, so they
 * survive a new protection object, and each test begins with them reset and the protection
 * switched on. Some tests use createPasswordErrorProtection directly, one goes through the whole
 * password service.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { EPasswordMode } from '@shared/enums/password'
import { PasswordNotSet, PasswordStrengthValidationFailed, WrongPassword } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { appStorage } from '@shared/storage/appStorage'
import { encodeSensitiveTextAsync } from '@secret/index'
import { createTestBackground } from '@background/testing/createTestBackground'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { passwordPersistAtom } from '@background/states/atoms'
import { createPasswordErrorProtection } from './createPasswordErrorProtection'
import { validatePasswordValidRules } from './validatePasswordValidRules'

const MINUTE = 60_000
const encode = (text: string) => encodeSensitiveTextAsync({ text })
const right = await encode('123456')

beforeEach(async () => {
  // Stops the date but leaves the timers real, so asynchronous work goes on by itself. The date
  // moves only when a test sets it, which is why the block times below can be compared exactly.
  vi.useFakeTimers({ toFake: ['Date'] })
  await passwordPersistAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set((state) => ({ ...state, enablePasswordErrorProtection: true }))
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
})

// Both sides of each limit: exactly 6 characters for a passcode, 8 to 128 for a password. Without
// a mode the length isn't checked, so a single character passes.
it.each([
  [EPasswordMode.PASSCODE, 5, false],
  [EPasswordMode.PASSCODE, 6, true],
  [EPasswordMode.PASSCODE, 7, false],
  [EPasswordMode.PASSWORD, 7, false],
  [EPasswordMode.PASSWORD, 8, true],
  [EPasswordMode.PASSWORD, 128, true],
  [EPasswordMode.PASSWORD, 129, false],
  [undefined, 1, true],
])('a %s of %i characters is valid: %s', async (passwordMode, length, isValid) => {
  const check = validatePasswordValidRules({ password: await encode('a'.repeat(length)), passwordMode })
  await (isValid ? check : expect(check).rejects.toThrow(PasswordStrengthValidationFailed))
})

it('blocks the entry for longer and longer, also after a restart', async () => {
  // Gives the text of the error, or an empty one when the entry was accepted.
  const enter = async (text: string) => {
    // A new one each time, as after a restart.
    const { checkEntry } = createPasswordErrorProtection()
    const check = async () => {
      if (text !== '123456') throw new WrongPassword()
    }
    return checkEntry({ password: await encode(text), check }).then(() => '', getErrorText)
  }
  const seen: [number, string, number][] = []
  for (let attempt = 1; attempt <= 10; attempt += 1) {
    // Another text for each attempt, because the same wrong password entered again wouldn't raise
    // the count.
    const text = await enter(`wrong ${attempt}`)
    const { passwordErrorAttempts, passwordErrorProtectionTime } = await passwordPersistAtom.get()
    // Stays 0 while no block is set, otherwise the minutes from now to its end.
    const minutes = passwordErrorProtectionTime && (passwordErrorProtectionTime - Date.now()) / MINUTE
    seen.push([passwordErrorAttempts, /\d+ attempts?/.exec(text)?.[0] ?? '', minutes])
    if (minutes) {
      // A millisecond before the end even the right password is refused, and the rest is shown as
      // a full minute. This try neither raises nor clears the count: after 5 comes 6. At the end
      // itself the next attempt is let through.
      vi.setSystemTime(passwordErrorProtectionTime - 1)
      expect(await enter('123456')).toContain('Try again in 1 min')
      vi.setSystemTime(passwordErrorProtectionTime)
    }
  }
  // Four attempts are free and carry no warning. From the fifth on the message tells how many of
  // ten are left, as in 10 - 7 = 3, and the block grows up to 180 minutes.
  expect(seen).toEqual([
    [1, '', 0],
    [2, '', 0],
    [3, '', 0],
    [4, '', 0],
    [5, '5 attempts', 2],
    [6, '4 attempts', 10],
    [7, '3 attempts', 30],
    [8, '2 attempts', 60],
    [9, '1 attempt', 180],
    [10, '0 attempts', 180],
  ])
})

it('counts wrong passwords alone, the same one once, until a right one ends the count', async () => {
  const { backgroundApi } = createTestBackground()
  const { localDb, servicePassword } = backgroundApi
  const attempts = async () => (await passwordPersistAtom.get()).passwordErrorAttempts
  await expect(servicePassword.verifyPassword({ password: right })).rejects.toThrow(PasswordNotSet)
  await servicePassword.setPassword(right, EPasswordMode.PASSCODE)

  // A database that can't be read says nothing about the password, so this must not count as an
  // attempt. The same goes for an entry that breaks the rules for its mode.
  vi.spyOn(localDb, 'verifyPassword').mockRejectedValueOnce(new Error('The disk is gone'))
  await expect(servicePassword.verifyPassword({ password: right })).rejects.toThrow('The disk is gone')
  const tooShort = { password: await encode('1'), passwordMode: EPasswordMode.PASSCODE }
  await expect(servicePassword.verifyPassword(tooShort)).rejects.toThrow(PasswordStrengthValidationFailed)
  expect(await attempts()).toBe(0)

  // One failed write to the storage must neither hide the WrongPassword from the user nor lose the
  // count.
  vi.spyOn(appStorage, 'setItem').mockRejectedValueOnce(new Error('The disk is full'))
  for (const text of ['123457', '123458', '123457']) {
    const entry = servicePassword.verifyPassword({ password: await encode(text) })
    await expect(entry).rejects.toThrow(WrongPassword)
  }
  // Three entries but two different texts: 123457 is counted the first time only.
  expect(await attempts()).toBe(2)
  // Emptied so that the password found in the cache below must come from the successful check.
  servicePassword.clearCachedPassword()
  expect(await servicePassword.verifyPassword({ password: right })).toBe(right)
  expect(servicePassword.getCachedPassword()).toBe(right)
  expect(await attempts()).toBe(0)

  await passwordPersistAtom.set((state) => ({ ...state, enablePasswordErrorProtection: false }))
  const entry = servicePassword.verifyPassword({ password: await encode('123459') })
  await expect(entry).rejects.toThrow(WrongPassword)
  expect(await attempts()).toBe(0)
})

it('does not shut the user out for years when the clock was wrong', async () => {
  // 1e11 milliseconds are a little over three years.
  const yearsAhead = Date.now() + 1e11
  await passwordPersistAtom.set((state) => ({
    ...state,
    passwordErrorAttempts: 5,
    passwordErrorProtectionTime: yearsAhead,
  }))
  // Five attempts are worth 2 minutes, so the end moves from years ahead to 2 minutes from now.
  await createPasswordErrorProtection().shortenLockOut()
  expect((await passwordPersistAtom.get()).passwordErrorProtectionTime).toBe(Date.now() + 2 * MINUTE)
})
