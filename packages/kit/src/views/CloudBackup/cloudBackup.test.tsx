/*
 * Drives the backup, import and deletion flows through their dialogs, with the background replaced
 * by a table of answers. Before each test the mock is set and one tree is rendered with import
 * buttons and the switch for automatic backups; the tests then press buttons by name and read the
 * screen. A backup is started without awaiting it, since its promise settles only after its
 * dialogs have been answered. Answers and the status atom outlive a test, so each test must set
 * those it relies on.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { cloudBackupStatusAtom } from '@background/states/atoms'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ERestoreResult } from '@shared/enums/restoreResult'
import { CloudDriveRefused, CloudDriveUnreachable, IncorrectPassword } from '@shared/errors'
import type { LegacyBackupDetails } from '@shared/types/legacyCloudBackup'
import { deleteAllCloudBackups } from './backups/deleteAllCloudBackups'
import { makeCloudBackup } from './backups/makeCloudBackup'
import { showCloudBackupDeleteDialog } from './backups/showCloudBackupDeleteDialog'
import { AutomaticBackupsSwitch } from './legacy/AutomaticBackupsSwitch'
import { useImportBackup } from './legacy/useImportBackup'
import { showCloudBackupPasswordDialog } from './password/showCloudBackupPasswordDialog'

/** What the services answer, by the name of the call. */
const answers: Record<string, ((...args: unknown[]) => unknown) | undefined> = {}

function ImportButton({ appVersion, hasPlainPhrases = false }: Partial<LegacyBackupDetails>) {
  // Without a version the backup counts as 0.1.0, but its button is called “Import plain”, so it
  // can be told from the one that passes 0.1.0.
  const backup = { filename: 'old', appVersion: appVersion ?? '0.1.0', accountCount: 4, hasPlainPhrases }
  const { importBackup } = useImportBackup(backup)
  return <button onClick={importBackup}>{`Import ${appVersion ?? 'plain'}`}</button>
}

beforeEach(() => {
  // Calls without an entry answer an empty object, so code that destructures the result keeps
  // working; buildTransferData, for one, then has no isEmptyData and the backup goes on. An
  // entry's undefined becomes an empty object too, while false stays false.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(
    async (name: string, ...args) => answers[name]?.(...args) ?? {},
  )
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      {['0.1.0', '99.0.0', 'v99'].map((appVersion) => (
        <ImportButton key={appVersion} appVersion={appVersion} />
      ))}
      <ImportButton hasPlainPhrases />
      <AutomaticBackupsSwitch onTurnedOn={async () => undefined} />
    </ThemeProvider>,
  )
})
// The tree is unmounted while the mock is still in place, so whatever runs on unmounting can't
// reach the real background.
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

/**
 * Waits for the button and for the end of its disabled state, as fireEvent clicks at once. The
 * search fails if two buttons share the name, so an earlier dialog has to be gone before the next
 * one's Cancel is pressed.
 */
const press = async (name: string) => {
  const button = await screen.findByRole('button', { name })
  await expect.poll(() => button.getAttribute('aria-disabled')).not.toBe('true')
  fireEvent.click(button)
}
/**
 * Sets the whole value in one change, so spaces at either end arrive as given.
 */
const type = async (name: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(name), { target: { value } })
/**
 * Polls, because a dialog may still be on the screen for a while after the press that closes it.
 */
const expectClosed = () => expect.poll(() => screen.queryByRole('dialog')).toBeNull()

test('a backup password reaches its caller as typed, once it is long enough and repeated', async () => {
  // Refuses the first submission and accepts the second.
  const onSubmit = vi.fn().mockRejectedValueOnce(new IncorrectPassword())
  // The void keeps the returned dialog from act, which looks at what its callback returns.
  act(() => void showCloudBackupPasswordDialog({ onSubmit, showConfirmPasswordField: true }))
  // Six spaces count as empty, five characters are one too few, and “  ab  ” is long enough only
  // with its spaces but has one more than its repetition.
  for (const [password, confirm, complaint] of [
    ['      ', '      ', 'This field is required'],
    ['12345', '12345', 'Use at least 6 characters'],
    ['  ab  ', '  ab ', 'The passwords don’t match'],
  ] as const) {
    await type('Password', password)
    await type('Confirm password', confirm)
    await press('Confirm')
    expect(await screen.findAllByText(complaint)).not.toEqual([])
  }
  expect(onSubmit).not.toHaveBeenCalled()

  // Only the repetition changes; the password field still holds “  ab  ” from the last round.
  await type('Confirm password', '  ab  ')
  await press('Confirm')
  await screen.findByText('Incorrect. Try again.')
  // The refused text is still in the fields, so it can be sent again without typing.
  await press('Confirm')
  await expectClosed()
  // Both calls carry the four spaces. The dialog doesn't trim, and makeCloudBackup simplifies the
  // text later by itself.
  expect(onSubmit.mock.calls).toEqual([['  ab  '], ['  ab  ']])
})

test('a backup goes on once its user has signed in, and not before', async () => {
  await cloudBackupStatusAtom.set((status) => ({ ...status, supportCloudBackup: true }))
  // There is no userId, so checkCloudBackupAvailable has to ask for a sign-in.
  answers['serviceCloudBackupV2.getCloudAccountInfo'] = () => ({
    googleDrive: { googlePlayServiceAvailable: true },
  })
  const signIn = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  answers['serviceCloudBackupV2.loginCloudIfNeed'] = signIn
  // Awaited only after the press, because the promise waits for the dialog which that press
  // answers.
  const left = makeCloudBackup()
  await press('Sign in')
  // The sign-in answered false, so the run ends here without showing the notes.
  await left
  await expectClosed()
  const backup = makeCloudBackup()
  await press('Sign in')
  await screen.findByText('Before you back up')
  // Leaves the drive unasked and hasPassword undefined, so no password dialog follows.
  await press('Cancel')
  await backup
  await expectClosed()
})

test('what to know before a backup stays on the screen until the drive has answered', async () => {
  await cloudBackupStatusAtom.set((status) => ({ ...status, supportCloudBackup: true }))
  answers['serviceCloudBackupV2.getCloudAccountInfo'] = () => ({
    userId: 'ada',
    googleDrive: { googlePlayServiceAvailable: true },
  })
  // Fails once, then says that there is a password, so the same dialog needs two presses of
  // Continue.
  const ask = vi.fn().mockRejectedValueOnce(new CloudDriveUnreachable()).mockResolvedValueOnce(true)
  answers['serviceCloudBackupV2.hasBackupPassword'] = ask
  const backup = makeCloudBackup()
  await press('Continue')
  // The second press must not come before the first question has gone out, or the count of calls
  // would prove nothing.
  await expect.poll(() => ask.mock.calls.length).toBe(1)
  await press('Continue')
  // The answer true leads to the dialog for a known password.
  await screen.findByText('Enter backup password')
  await press('Cancel')
  await expectClosed()
  await backup
})

test('a password of which only a part counts is set anew before the next backup', async () => {
  await cloudBackupStatusAtom.set((status) => ({ ...status, supportCloudBackup: true }))
  answers['serviceCloudBackupV2.getCloudAccountInfo'] = () => ({
    userId: 'ada',
    googleDrive: { googlePlayServiceAvailable: true },
  })
  answers['serviceCloudBackupV2.hasBackupPassword'] = () => true
  // Accepts only what is left of “Мой пароль 2026” without its Cyrillic letters: the two spaces
  // and 2026. The full text is refused, which makes isShortened true. Object() allows a property
  // to be read from an argument of unknown type.
  answers['serviceCloudBackupV2.verifyBackupPassword'] = (args) => Object(args).password === '  2026'
  const backup = makeCloudBackup()
  await press('Continue')
  await screen.findByText('Enter backup password')
  await type('Password', 'Мой пароль 2026')
  await press('Confirm')
  // The password was accepted, yet isn't used: the first dialog closes, and one for a new password
  // opens with the reason.
  await screen.findByText(/^So far, only the English letters/)
  await press('Cancel')
  await expectClosed()
  await backup
})

test('what the drive refuses to delete is not called deleted', async () => {
  const item = { dataTime: 1, totalWalletsCount: 1, totalAccountsCount: 1, fileName: '' }
  const items = ['a', 'b', 'c'].map((recordID) => ({ ...item, recordID }))
  // Refuses the first record only; the later calls resolve and count as deleted.
  const deleteOne = vi.fn().mockRejectedValueOnce(new CloudDriveRefused({ info: { reason: 'locked' } }))
  answers['serviceCloudBackupV2.getAllBackups'] = () => ({ items, total: 3 })
  answers['serviceCloudBackupV2.deleteSilently'] = deleteOne
  // Awaits the listing, after which the dialog is open.
  await act(deleteAllCloudBackups)
  await press('Delete')
  await screen.findByText('1 backup couldn’t be deleted')
  // The refusal of the first record didn't keep the other two from being tried.
  expect(deleteOne).toHaveBeenCalledTimes(3)
  await expectClosed()

  // Whoever leaves on the way keeps the others.
  let answerLate = () => {}
  // The first deletion now hangs until answerLate is called, which holds the loop at the first of
  // three records.
  deleteOne.mockClear().mockReturnValueOnce(new Promise<void>((resolve) => (answerLate = resolve)))
  await act(deleteAllCloudBackups)
  await press('Delete')
  // The dialog has to be closed while a deletion is under way, so the test waits for it to begin.
  await expect.poll(() => deleteOne.mock.calls.length).toBe(1)
  fireEvent.click(await screen.findByText('Close'))
  await expectClosed()
  // Lets the loop go on after the dialog is gone. It asks isExist before the second record and
  // stops, so the count stays at one.
  await act(async () => answerLate())
  expect(deleteOne).toHaveBeenCalledOnce()

  // A single backup is deleted through another call than the loop uses, and this one is refused
  // once as well.
  answers['serviceCloudBackupV2.delete'] = vi
    .fn()
    .mockRejectedValueOnce(new CloudDriveRefused({ info: { reason: 'locked' } }))
  const navigation = { pop: vi.fn() }
  act(() => showCloudBackupDeleteDialog({ recordID: 'a', navigation }))
  await press('Delete')
  await expect.poll(() => screen.queryByText('Backup deleted')).toBeNull()
  expect(navigation.pop).not.toHaveBeenCalled()
  // The refusal left the dialog open, so the same button works again, and only now is the page
  // left.
  await press('Delete')
  await screen.findByText('Backup deleted')
  expect(navigation.pop).toHaveBeenCalledOnce()
  await expectClosed()
})

test('an older backup asks for its own passcode, and one of a newer app stays closed', async () => {
  // Says that the password is wrong each time, which makes the import ask for the passcode of the
  // backup.
  const restore = vi.fn().mockResolvedValue({ result: ERestoreResult.WRONG_PASSWORD, errorsInfo: [] })
  answers['serviceCloudBackup.restoreBackup'] = restore
  // Marks the text, so the calls below show that the passcode went out encoded and not as typed.
  answers['servicePassword.encodeSensitiveText'] = (args) => `encoded ${Object(args).text}`
  // Both versions lead to the same request for an update; v99 covers one that isn't written as
  // three numbers.
  for (const appVersion of ['99.0.0', 'v99']) {
    await press(`Import ${appVersion}`)
    await screen.findByText('Update needed')
    await press('Cancel')
    await expectClosed()
  }
  expect(restore).not.toHaveBeenCalled()

  // It may bring an address book, which nobody changes without the passcode.
  const ask = vi.fn().mockRejectedValueOnce(new IncorrectPassword())
  // Rejects the first question, which ends that import before any restore. The next press gets an
  // empty object and goes on.
  answers['servicePassword.promptPasswordVerify'] = ask
  await press('Import 0.1.0')
  // A click returns no promise of the import, so the call has to be polled for.
  await expect
    .poll(() => ask.mock.calls)
    .toMatchObject([
      [
        {
          reason: EReasonForNeedPassword.Security,
          dialogProps: { description: expect.stringContaining('adds wallets') },
        },
      ],
    ])

  await press('Import 0.1.0')
  await screen.findByText('Passcode of this backup')
  await type('Password', '654321')
  await press('Confirm')
  await screen.findByText('Incorrect passcode')
  // The first attempt goes without a passcode; only its wrong-password answer brings up the
  // dialog, whose text is then sent encoded.
  expect(restore.mock.calls).toEqual([
    [{ filename: 'old', remotePassword: undefined }],
    [{ filename: 'old', remotePassword: 'encoded 654321' }],
  ])
  await press('Cancel')
  await expectClosed()

  // Phrases in plain text need none: today's passcode does.
  answers['servicePassword.promptPasswordVerify'] = () => ({ password: 'own' })
  // Forgets the calls but keeps the wrong-password answer, so this import comes to the passcode
  // dialog as well.
  restore.mockClear()
  await press('Import plain')
  await screen.findByText(/your recovery phrases come back all the same/)
  // Changed while the dialog is open: the attempt after Skip then fails for another reason, and
  // the dialog closes instead of asking once more.
  restore.mockResolvedValue({ result: ERestoreResult.UNKNOWN_ERROR, errorsInfo: [] })
  await press('Skip')
  // Skip sends the passcode that was just verified in this app, without the mark of the encoding.
  await expect.poll(() => restore.mock.lastCall).toEqual([{ filename: 'old', remotePassword: 'own' }])
  await expectClosed()
})

test('automatic backups begin only with the passcode, and its question names the drive', async () => {
  const turnOn = vi.fn()
  // Rejected in the first round and accepted in the second.
  const ask = vi.fn().mockRejectedValueOnce(new IncorrectPassword())
  answers['serviceCloudBackup.setCloudBackupEnabled'] = turnOn
  answers['serviceCloudBackupV2.getCloudAccountInfo'] = () => ({
    googleDrive: { email: 'eve@drive.example' },
  })
  answers['servicePassword.promptPasswordVerify'] = ask
  // Each number is how often turnOn must have been called by the end of the round: 0 after the
  // rejected passcode, 1 after the accepted one.
  for (const calls of [0, 1]) {
    const toggle = await screen.findByRole('switch', { name: 'Automatic backups' })
    // The switch has another role than a button, so press can't find it and its wait is repeated
    // here.
    await expect.poll(() => toggle.getAttribute('aria-disabled')).not.toBe('true')
    fireEvent.click(toggle)
    await press('Continue')
    await expectClosed()
    await expect.poll(() => turnOn.mock.calls.length).toBe(calls)
  }
  // Somebody else may have begun it, and left the question to the owner.
  expect(ask).toHaveBeenCalledWith({
    reason: EReasonForNeedPassword.Security,
    dialogProps: { description: 'This saves a copy of your wallets to eve@drive.example.' },
  })
})
