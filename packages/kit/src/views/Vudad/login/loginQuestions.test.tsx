/*
 * Works the login dialogs from the outside, with spies in place of the calls to the server and the
 * login provider. The tests put a question to serviceVudad, or start a logout or a code dialog
 * themselves, then use labels and button names as a member would and check what came back. The
 * container rendered before each test shows the questions; cleanup and restored mocks keep one
 * test's screen and spies out of the next.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { platform } from '@platform/index'
import { IncorrectMasterPassword, KelvraError } from '@shared/errors'
import { logOut } from './logOut'
import VudadLoginContainer from './VudadLoginContainer'
import { VudadLoginEmailCodeDialogV2 } from './VudadLoginEmailCodeDialogV2'

/**
 * These are the service objects behind the proxy, so that spies can replace methods on them.
 */
const { servicePassword, serviceVudad, serviceVudadCloudSync, simpleDb } = backgroundApiProxy.backgroundApi

beforeEach(() => {
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <VudadLoginContainer />
    </ThemeProvider>,
  )
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

type Question = Parameters<typeof serviceVudad.promptVudadLoginPasswordDialog>[0]

/**
 * Puts a password question and returns a spy that gets the outcome: the decoded password after an
 * answer, the error's message after a cancel. A test can so check that nothing has come back yet.
 */
const ask = (question: Question) => {
  const settled = vi.fn<(answer: string) => void>()
  serviceVudad.promptVudadLoginPasswordDialog(question).then(
    async ({ masterPassword: encodedText }) =>
      settled(await servicePassword.decodeSensitiveText({ encodedText })),
    (error: Error) => settled(error.message),
  )
  return settled
}
/**
 * Like `type` below, it waits for the element to appear, so a step may be written before its
 * dialog is up.
 */
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
const type = async (name: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(name), { target: { value } })
/**
 * What a spy from `ask` has recorded after a cancel: one call, with the error's message.
 */
const cancelled = [['VudadLoginDialogCancelError']]
const serverUserInfo = {
  userId: 'ada',
  salt: '00',
  pwdHash: 'set',
  isEnableVudad: true,
  isVudadDeviceLimitExceeded: false,
}

test('a new backup password has to be strong, and whoever asked for it gets one answer', async () => {
  const closed = ask({ isRegister: true })
  await press('Close')
  await expect.poll(() => closed.mock.calls).toEqual(cancelled)

  const answered = ask({ isRegister: true, email: 'ada@example.org' })
  await screen.findByText(/This doesn’t back up your wallets/)
  await press('Continue')
  // Digits only, a common word dressed up, and the very address that the question carries.
  for (const weak of ['12345678', 'Password1!', 'ada@example.org']) {
    await type('Password', weak)
    await type('Confirm password', weak)
    await press('Confirm')
    await screen.findByText(/Choose a stronger password/)
  }
  await type('Password', 'lamp orbit cactus')
  // One letter short, so that a password strong enough reaches the comparison of the two fields.
  await type('Confirm password', 'lamp orbit cactu')
  await press('Confirm')
  await screen.findByText('The passwords don’t match')
  // Only the second field is typed again, as the first still holds its value.
  await type('Confirm password', 'lamp orbit cactus')
  await press('Confirm')
  await expect.poll(() => screen.queryByText('Set up backup password')).toBeNull()
  // The password comes back with its spaces, so simplifyPassword has left this one alone.
  expect(answered.mock.calls).toEqual([['lamp orbit cactus']])
})

test('a wrong backup password gets no further than its field; a newer question takes the place', async () => {
  // The check of the password ends in this call, and its rejection is what the field shows as
  // "Incorrect password".
  vi.spyOn(serviceVudadCloudSync, 'apiFetchSyncLock').mockRejectedValue(new IncorrectMasterPassword())
  const first = ask({ isVerifyMasterPassword: true, serverUserInfo })
  await type('Password', 'wrong')
  await press('Confirm')
  await screen.findByText('Incorrect password')
  // The question is still open, neither answered nor cancelled.
  expect(first).not.toBeCalled()

  // isChangeMasterPassword skips the hints, so the password form is up at once.
  const second = ask({ isRegister: true, isChangeMasterPassword: true })
  await screen.findByText('Change backup password')
  expect(first.mock.calls).toEqual(cancelled)
  expect(screen.getAllByRole('dialog')).toHaveLength(1)
  await press('Close')
  await expect.poll(() => second.mock.calls).toEqual(cancelled)
})

test('a logout that our server never heard of still ends the one at the provider, and fails', async () => {
  vi.spyOn(simpleDb.vudad, 'getAuthToken').mockResolvedValue('token')
  vi.spyOn(serviceVudad, 'callAsMember').mockRejectedValue(new Error('offline'))
  const signOut = vi.spyOn(platform.loginProvider, 'signOut')
  await expect(logOut()).rejects.toThrow('offline')
  // logOut signs out at the provider in a `finally`, so this holds although the call to our server
  // was rejected.
  expect(signOut).toBeCalledTimes(1)
})

test('the right code is still good after the connection failed', async () => {
  // Only the first sign-in accepts the code; a second would be told that it is wrong. With the
  // server call failing once after that, the test passes only if the retry goes on from there
  // without signing in again.
  const signIn = vi
    .spyOn(platform.loginProvider, 'signIn')
    .mockResolvedValueOnce(true)
    .mockResolvedValue(false)
  vi.spyOn(simpleDb.vudad, 'getAuthToken').mockResolvedValue('token')
  vi.spyOn(serviceVudad, 'callAsMember')
    .mockRejectedValueOnce(new KelvraError('Offline'))
    .mockResolvedValue(serverUserInfo)
  const onLogin = vi.fn()
  Dialog.show({
    renderContent: <VudadLoginEmailCodeDialogV2 email="ada@example.org" firstCode={{}} onLogin={onLogin} />,
  })
  await type('Verification code', '123456')
  await screen.findByText('Offline')
  await type('Verification code', '123456')
  await expect.poll(() => onLogin.mock.calls).toHaveLength(1)
  expect(signIn).toBeCalledTimes(1)
  // Restoring the mocks doesn't undo the stored login state, so it is set back by hand.
  await serviceVudad.setVudadPersistAtomNotLoggedIn()
})
