/*
 * Runs the password prompt against the background's password service, with the database check
 * replaced so that only 123456 is right. One test counts wrong entries up to the erasing of the
 * app, the other follows biometrics through three failures.
 */
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BIOLOGY_AUTH_CANCEL_ERROR, biologyAuthNativeError } from '@shared/constants/password'
import { BiologyAuthFailed, WrongPassword } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  passwordBiologyAuthInfoAtom,
  passwordPersistAtom,
  settingsPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { PasswordVerifyContainer } from './PasswordVerifyContainer'

const { localDb, servicePassword } = backgroundApiProxy.backgroundApi
const onVerifyRes = vi.fn()

const show = () =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      <PasswordVerifyContainer onVerifyRes={onVerifyRes} />
    </RawIntlProvider>,
  )

const field = () => screen.getByTestId<HTMLInputElement>('password-verify-input')

/** On a fresh element each time, as after a restart. Gives what the user reads then. */
const enter = async (text: string): Promise<string> => {
  // Takes the former element away, as `getByTestId` throws when two fields carry the same id.
  cleanup()
  const { container } = show()
  fireEvent.change(field(), { target: { value: text } })
  // A passcode is emptied once its check has failed, so this marks the end of the attempt. A right
  // one stays in the field, which is why the test types it without this helper.
  await waitFor(() => expect(field().value).toBe(''))
  return container.textContent ?? ''
}

beforeEach(() => {
  // Only `Date` is faked: the test can jump past a block while the timers behind `waitFor` keep
  // running.
  vi.useFakeTimers({ toFake: ['Date'] })
  // The password arrives encoded and has to be decoded before it can be compared.
  vi.spyOn(localDb, 'verifyPassword').mockImplementation(async ({ password }) => {
    const text = await servicePassword.decodeSensitiveText({ encodedText: password })
    if (text !== '123456') throw new WrongPassword()
  })
})
afterEach(async () => {
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
  onVerifyRes.mockReset()
  await passwordPersistAtom.set(JOTAI_RESET)
})

test('the tenth wrong passcode erases the app, for those who want that; nine and a right one do not', async () => {
  const reset = vi.spyOn(localDb, 'reset').mockResolvedValue()
  const enterWrongOnes = async (count: number) => {
    const seen: string[] = []
    for (let attempt = 1; attempt <= count; attempt++) {
      // The remainder keeps the entry at six digits: the tenth is 000000, not 0000010.
      seen.push(await enter(`00000${attempt % 10}`))
      // Moves the clock to the end of a block so that the next entry is taken. `Math.max` keeps it
      // from going back when that end has passed.
      vi.setSystemTime(Math.max(Date.now(), (await passwordPersistAtom.get()).passwordErrorProtectionTime))
    }
    return seen
  }
  // Made before the protection is switched on, these ten mustn't count towards the nine that
  // follow.
  await enterWrongOnes(10)
  await passwordPersistAtom.set((state) => ({ ...state, enablePasswordErrorProtection: true }))
  const seen = await enterWrongOnes(9)
  expect(seen[3]).toBe('Incorrect. Try again.')
  // The fifth entry is the first to warn: 10 - 5 leaves 5 attempts.
  expect(seen[4]).toBe('Incorrect. 5 attempts left, then your wallets are erased.Try again in 2:00')
  expect(seen[8]).toContain('1 attempt left')
  // The owner may be the next to try.
  cleanup()
  show()
  screen.getByText(/^Incorrect. 1 attempt left/)
  // An error other than a wrong password mustn't use up the last attempt, or this entry would be
  // the tenth.
  vi.mocked(localDb.verifyPassword).mockRejectedValueOnce(new Error('The disk is full'))
  expect(await enter('000000')).toBe('Something went wrong. Try again.')
  fireEvent.change(field(), { target: { value: '123456' } })
  await waitFor(() => expect(onVerifyRes).toHaveBeenCalledOnce())
  expect(reset).not.toHaveBeenCalled()

  // Nine more can pass without a reset only if the right entry has cleared the count.
  await enterWrongOnes(9)
  expect(reset).not.toHaveBeenCalled()
  await enter('000000')
  expect(reset).toHaveBeenCalledOnce()
})

test('a finger is asked for at once, and not any more when it has failed too often', async () => {
  await passwordBiologyAuthInfoAtom.set({ isSupport: true, authType: ['fingerprint'] })
  await settingsPersistAtom.set((state) => ({ ...state, isBiologyAuthSwitchOn: true }))
  vi.spyOn(servicePassword, 'getBiologyAuthPassword')
    .mockRejectedValueOnce(new BiologyAuthFailed())
    .mockRejectedValueOnce(Object.assign(new Error(''), { name: BIOLOGY_AUTH_CANCEL_ERROR }))
    .mockRejectedValueOnce(new Error('Wet finger', { cause: biologyAuthNativeError }))
  show()
  // Nothing has been clicked yet: the first attempt starts with the mount.
  await screen.findByText('Incorrect password')
  fireEvent.click(screen.getByText('Biometrics'))
  await screen.findByText('Biometrics cancelled')
  fireEvent.click(screen.getByText('Biometrics'))
  await screen.findByText('Biometrics failed too often. Enter your passcode or password.')
  expect(screen.queryByText('Biometrics')).toBeNull()
})
