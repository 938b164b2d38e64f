/*
 * Checks when the user is asked for the password, what closes the dialog, and which answer the
 * caller gets. A prompt puts its dialog into passwordPromptPromiseTriggerAtom, and the tests play
 * the user: they read the idNumber there and resolve or reject by it. Since setUp leaves the
 * password in the cache, a dialog appears only if a test clears the cache or gives a reason that
 * demands a new entry. Timeouts run on a mocked clock, which setUp starts after the password is
 * set.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { EPasswordMode, EPasswordPromptType, EReasonForNeedPassword } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { KelvraHardwareError } from '@shared/errors/KelvraHardwareError'
import { encodeSensitiveTextAsync } from '@secret/index'
import { createTestBackground } from '@background/testing/createTestBackground'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  passwordPersistAtom,
  passwordPromptPromiseTriggerAtom,
  settingsPersistAtom,
  v4migrationAtom,
} from '@background/states/atoms'

const MINUTE = 60_000
const {
  ChangeProtection,
  CreateOrRemoveWallet,
  CreateTransaction,
  Default,
  DeleteBackup,
  DeleteKelvraId,
  DeveloperMode,
  PayAnybody,
  RemoveWallet,
  RevealSecret,
} = EReasonForNeedPassword
const password = await encodeSensitiveTextAsync({ text: '123456' })

beforeEach(async () => {
  await passwordPersistAtom.set(JOTAI_RESET)
  // Written out before each test, as several tests switch these on and nothing afterwards switches
  // them off.
  await settingsPersistAtom.set((settings) => ({
    ...settings,
    protectCreateTransaction: false,
    protectCreateOrRemoveWallet: false,
    transferAllowList: false,
  }))
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
})

/** With a password that is set and remembered, and a clock that the test moves. */
async function setUp() {
  const { servicePassword } = createTestBackground().backgroundApi
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  // Only these are mocked. Whatever else asynchronous work relies on keeps running without the
  // test having to move the clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  return servicePassword
}

const getDialog = async () => (await passwordPromptPromiseTriggerAtom.get()).passwordPromptPromiseTriggerData
/**
 * The dialog opens some asynchronous steps after the call, so it is polled for. With mocked timers
 * vitest also moves the clock on a little at each check.
 */
const waitForDialog = () =>
  vi.waitFor(async () => {
    const dialog = await getDialog()
    if (!dialog) throw new Error('There is no dialog')
    return dialog
  }, 10_000)

it('asks one at a time, and who waited takes the password that was entered meanwhile', async () => {
  const servicePassword = await setUp()
  // With the password still cached, a prompt without a reason would be answered at once and open
  // no dialog.
  servicePassword.clearCachedPassword()
  const first = servicePassword.promptPasswordVerify({ dialogProps: { title: 'Send' } })
  const second = servicePassword.promptPasswordVerify()
  const { idNumber, ...dialog } = await waitForDialog()
  // The title is that of the first prompt, so the second one is still waiting and hasn't replaced
  // it.
  expect(dialog).toEqual({ type: EPasswordPromptType.PASSWORD_VERIFY, dialogProps: { title: 'Send' } })

  // A password in plain text is refused, and the dialog stays open under the same number for
  // another answer.
  await expect(servicePassword.resolvePasswordPromptDialog(idNumber, { password: '123456' })).rejects.toThrow(
    'not encoded',
  )
  expect((await getDialog())?.idNumber).toBe(idNumber)

  // Cached before the dialog is resolved, so that the second prompt finds it when its turn comes
  // and needs no dialog of its own.
  await servicePassword.setCachedPassword({ password })
  await servicePassword.resolvePasswordPromptDialog(idNumber, { password })
  expect(await getDialog()).toBeUndefined()
  const secondIsDone = vi.fn()
  void second.then(secondIsDone)
  // The second prompt gets its answer 600 ms after the first dialog closed: not yet at 590, but 10
  // later.
  await vi.advanceTimersByTimeAsync(590)
  expect(secondIsDone).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(10)
  expect(await Promise.all([first, second])).toEqual([{ password }, { password }])
  expect(await getDialog()).toBeUndefined()
})

it('ends a dialog after five minutes, also after a refused answer, and ignores a late one', async () => {
  const servicePassword = await setUp()
  const prompt = servicePassword.promptPasswordVerify({ reason: RevealSecret })
  // The expectation is attached before the clock moves, because the rejection happens during the
  // move and would otherwise go unhandled.
  const cancelled = expect(prompt).rejects.toThrow(PasswordPromptDialogCancel)
  const { idNumber } = await waitForDialog()
  // The refused answer must not stop the timeout, or the caller would wait for ever.
  await expect(servicePassword.resolvePasswordPromptDialog(idNumber, { password: 'a' })).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(5 * MINUTE)
  await cancelled

  const next = servicePassword.promptPasswordVerify({ reason: RevealSecret })
  const nextDialog = await waitForDialog()
  // The number belongs to the dialog that has timed out. The call has to pass without an error and
  // leave the newer dialog as it is.
  await servicePassword.resolvePasswordPromptDialog(idNumber, { password })
  expect(await getDialog()).toEqual(nextDialog)
  await servicePassword.rejectPasswordPromptDialog({ promiseId: nextDialog.idNumber, message: 'No' })
  await expect(next).rejects.toThrow('No')
})

it('asks nothing beneath the lock page, whose answer will do, and gives up after five minutes', async () => {
  const servicePassword = await setUp()
  await servicePassword.lockApp()
  const prompt = servicePassword.promptPasswordVerify()
  // Short of the five minutes, so the prompt is still waiting, without a dialog.
  await vi.advanceTimersByTimeAsync(4 * MINUTE)
  expect(await getDialog()).toBeUndefined()
  // The password is in the cache before the lock opens, so the waiting prompt can take it instead
  // of opening a dialog.
  await servicePassword.setCachedPassword({ password })
  await servicePassword.unLockApp()
  expect(await prompt).toEqual({ password })

  await servicePassword.lockApp()
  const cancelled = expect(servicePassword.promptPasswordVerify()).rejects.toThrow(PasswordPromptDialogCancel)
  await vi.advanceTimersByTimeAsync(5 * MINUTE)
  await cancelled
  expect(await getDialog()).toBeUndefined()
})

it('asks no more once the app is locked: its owner would answer for whoever had the phone', async () => {
  const servicePassword = await setUp()
  // RevealSecret demands a new entry, so the password from the lock page wouldn't do as an answer,
  // unlike for the prompt without a reason above.
  const ask = () =>
    expect(servicePassword.promptPasswordVerify({ reason: RevealSecret })).rejects.toThrow(
      PasswordPromptDialogCancel,
    )
  const asked = ask()
  await waitForDialog()
  // lockApp finds the open dialog in the atom and cancels it by its number.
  await servicePassword.lockApp()
  await asked
  // Asked while the app is locked, this is refused without the clock being moved, so it doesn't
  // wait for the lock to open.
  await ask()
  expect(await getDialog()).toBeUndefined()
  await servicePassword.unLockApp()
})

it('asks again for protected actions, within a session only once', async () => {
  const servicePassword = await setUp()
  const asks = (reason?: EReasonForNeedPassword) => servicePassword.isAlwaysReenterPassword(reason)
  // With the protections off only RevealSecret asks, as it doesn't depend on a setting.
  expect([
    await asks(),
    await asks(Default),
    await asks(CreateTransaction),
    await asks(RevealSecret),
  ]).toEqual([false, false, false, true])
  await settingsPersistAtom.set((settings) => ({ ...settings, protectCreateTransaction: true }))
  expect([await asks(CreateTransaction), await asks(CreateTransaction)]).toEqual([true, true])
  expect(await asks(CreateOrRemoveWallet)).toBe(false)

  servicePassword.openPasswordSecuritySession({ timeout: MINUTE })
  // Opening a session doesn't count as an entry: the first question still gets true, and that call
  // is what makes the second one false. The two therefore have to run one after the other.
  expect([await asks(CreateTransaction), await asks(CreateTransaction)]).toEqual([true, false])
  // One millisecond past the timeout of the session, so the next question starts from the
  // beginning.
  vi.advanceTimersByTime(MINUTE + 1)
  expect(await asks(CreateTransaction)).toBe(true)
  servicePassword.openPasswordSecuritySession()
  // Uses up the first question of the session. Without closing it the next one would get false, as
  // above.
  await asks(CreateTransaction)
  servicePassword.closePasswordSecuritySession()
  expect(await asks(CreateTransaction)).toBe(true)
})

it('asks before any way around the list of allowed recipients', async () => {
  const servicePassword = await setUp()
  const asks = () =>
    Promise.all(
      [CreateTransaction, CreateOrRemoveWallet, PayAnybody].map((reason) =>
        servicePassword.isAlwaysReenterPassword(reason),
      ),
    )
  expect(await asks()).toEqual([false, false, false])
  await settingsPersistAtom.set((settings) => ({ ...settings, transferAllowList: true }))
  // With the list on, a new wallet or a payment to anybody could lead around it, so both ask
  // although their own protection is off. An ordinary transaction is held by the list itself and
  // doesn't ask.
  expect(await asks()).toEqual([false, true, true])
  await settingsPersistAtom.set((settings) => ({
    ...settings,
    transferAllowList: false,
    protectCreateTransaction: true,
  }))
  // PayAnybody is also a payment, so it follows the protection of transactions as well, while
  // wallets don't.
  expect(await asks()).toEqual([true, false, true])
})

it('says what the password is for, as the page that began this may be closed by then', async () => {
  const servicePassword = await setUp()
  // Both are switched on because the reasons that depend on them would otherwise take the cached
  // password and show no dialog to read.
  await settingsPersistAtom.set((settings) => ({
    ...settings,
    protectCreateTransaction: true,
    protectCreateOrRemoveWallet: true,
  }))
  const purposes = [
    [CreateTransaction, 'can send money'],
    [PayAnybody, 'can send money'],
    [CreateOrRemoveWallet, 'adds wallets'],
    [RemoveWallet, 'removes a wallet'],
    [RevealSecret, 'reveals a recovery phrase'],
    [ChangeProtection, 'are protected'],
    [DeveloperMode, 'developer mode'],
    [DeleteBackup, 'deletes backups'],
    [DeleteKelvraId, 'deletes your Kelvra ID'],
  ] as const
  for (const [reason, purpose] of purposes) {
    const refused = expect(servicePassword.promptPasswordVerify({ reason })).rejects.toThrow('No')
    const { idNumber: promiseId, dialogProps } = await waitForDialog()
    expect(dialogProps?.description).toContain(purpose)
    // Each dialog has to be closed before the next reason is tried, since prompts are shown one at
    // a time.
    await servicePassword.rejectPasswordPromptDialog({ promiseId, message: 'No' })
    await refused
  }
})

it('asks again within a session after the user refused', async () => {
  const servicePassword = await setUp()
  await settingsPersistAtom.set((settings) => ({ ...settings, protectCreateTransaction: true }))
  servicePassword.openPasswordSecuritySession()
  // The second round is the point: if a refused question counted as answered, the prompt would
  // return the cached password and waitForDialog would find nothing.
  for (const message of ['Not now', 'No']) {
    const refused = expect(
      servicePassword.promptPasswordVerify({ reason: CreateTransaction }),
    ).rejects.toThrow(message)
    const { idNumber: promiseId } = await waitForDialog()
    await servicePassword.rejectPasswordPromptDialog({ promiseId, message })
    await refused
  }
})

it('forgets the password two hours after it was last set', async () => {
  const servicePassword = await setUp()
  // Setting the password again starts the two hours anew. After another 119 minutes, 238 since the
  // first time, it is still there, and one more minute makes 120 since the last.
  await vi.advanceTimersByTimeAsync(119 * MINUTE)
  await servicePassword.setCachedPassword({ password })
  await vi.advanceTimersByTimeAsync(119 * MINUTE)
  expect(servicePassword.getCachedPassword()).toBe(password)
  await vi.advanceTimersByTimeAsync(MINUTE)
  expect(servicePassword.getCachedPassword()).toBeUndefined()
})

it('takes the password of a running migration', async () => {
  const servicePassword = await setUp()
  const migrating = await encodeSensitiveTextAsync({ text: 'of the migration' })
  // Differs from the cached password, so the result shows which of the two was taken. It comes
  // without a dialog even for RevealSecret.
  servicePassword.backgroundApi.serviceV4Migration.migrationPayload = { v5password: migrating }
  await v4migrationAtom.set((state) => ({ ...state, isProcessing: true }))
  try {
    expect(await servicePassword.promptPasswordVerify({ reason: RevealSecret })).toEqual({
      password: migrating,
    })
  } finally {
    // The atom is shared with the tests that follow, and afterEach doesn't reset it. If this were
    // skipped, their prompts would get the password of a migration too.
    await v4migrationAtom.set(JOTAI_RESET)
  }
})

// Seeds and imported keys lie under the password, as isWalletUnderPassword decides. The other
// kinds get an empty one although a password is cached.
it.each([
  ['hd-1', password],
  ['imported', password],
  ['hw-1', ''],
  ['qr-1', ''],
  ['watching', ''],
  ['external', ''],
])('a wallet needs the password where its secrets lie under it: %s', async (walletId, expected) => {
  const servicePassword = await setUp()
  const { serviceAccount } = servicePassword.backgroundApi
  const getWalletDeviceParams = vi.spyOn(serviceAccount, 'getWalletDeviceParams')
  // An ordinary failure to find the device is tolerated and leaves deviceParams undefined.
  getWalletDeviceParams.mockRejectedValue(new Error('Not on the device'))
  const secrets = { password: expected, isHardware: walletId === 'hw-1', deviceParams: undefined }
  const isQrWallet = walletId === 'qr-1'
  expect(await servicePassword.promptPasswordVerifyByWallet({ walletId })).toEqual({ ...secrets, isQrWallet })
  expect(await servicePassword.getCachedPasswordOrDeviceParams({ walletId })).toEqual(secrets)
  // An account's id begins with that of its wallet, as in hd-1--60--0, so asking by account has to
  // give the same secrets.
  const accountId = `${walletId}--60--0`
  expect(await servicePassword.promptPasswordVerifyByAccount({ accountId })).toMatchObject(secrets)
  if (walletId !== 'hw-1') return
  // An error from the device itself has to reach the caller instead of turning into missing
  // parameters.
  getWalletDeviceParams.mockRejectedValue(new KelvraHardwareError('Unplugged'))
  await expect(servicePassword.promptPasswordVerifyByWallet({ walletId })).rejects.toThrow('Unplugged')
})
