/*
 * Tests the way from the start button to the first migration page, and the countdown in the
 * confirmation dialog. Each test runs on fake timers with a freshly rendered button and portal
 * container. The background is replaced by answerFor, which has to be called before Start is
 * pressed, and navigation is observed through the page names collected in opened.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Portal, rootNavigationRef } from '@components/index'
import { IncorrectPassword } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ConfirmMigrationContent } from './components/ConfirmMigrationContent'
import { useV4MigrationStart } from './hooks/useV4MigrationStart'

const opened: string[] = []
// Nothing is really navigated. Only actions whose payload has a name are recorded, so other
// actions leave the list unchanged.
vi.spyOn(rootNavigationRef, 'dispatch').mockImplementation((action) => {
  if (typeof action === 'object' && action.payload && 'name' in action.payload) {
    opened.push(String(action.payload.name))
  }
})

function StartButton() {
  const { handleNavigateToV4MigrationPreview, isLoading } = useV4MigrationStart({ isAutoStartOnMount: false })
  return (
    <button aria-busy={isLoading} onClick={() => void handleNavigateToV4MigrationPreview()}>
      Start
    </button>
  )
}

/**
 * Advances the fake clock inside act, so that state updates caused by timers and promises are
 * rendered before the next check.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
/**
 * Each press also takes 500 ms of fake time, which the countdown test below has to include in its
 * sum.
 */
const press = async (name: string) => {
  await act(async () => fireEvent.click(screen.getByRole('button', { name })))
  await pass(500)
}

beforeEach(() => {
  vi.useFakeTimers()
  // Emptied in place, because the dispatch mock keeps pushing to this same array.
  opened.length = 0
  render(
    <RawIntlProvider value={appLocale.intl}>
      <StartButton />
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </RawIntlProvider>,
  )
})
afterEach(async () => {
  cleanup()
  // Lets timers left over from the unmounted tree run out. This needs the fake clock, so the real
  // timers come back only afterwards.
  await pass(500)
  vi.useRealTimers()
})

type Old = { isV4PasswordSet: boolean; isV4AddressBookAvailable: boolean; shouldBackup: boolean }

/**
 * Builds the background's answers from the state of the old app. With isV4PasswordSet true, for
 * example, prepareMigration reports that the v4 password is not equal to the v5 one.
 */
const answerFor = ({ shouldBackup, ...passwords }: Old) =>
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (method, argument) => {
    if (method.endsWith('.shouldMigratePassword')) return passwords
    if (method.endsWith('.prepareMigration')) {
      return { shouldBackup, isV4PasswordEqualToV5: !passwords.isV4PasswordSet }
    }
    const given = JSON.stringify(argument)
    // The encoding gives back its argument as JSON, so the typed text can still be found in what
    // setV4Password receives.
    if (method.endsWith('.encodeSensitiveText')) return given
    // Any argument containing "right" is accepted. "wrong" does not contain it and is rejected
    // with IncorrectPassword.
    if (method.endsWith('.setV4Password') && !given.includes('right')) throw new IncorrectPassword()
    return true
  })

it('says first that an address book without a password is encrypted from now on', async () => {
  // As shouldBackup is false, the flow skips the preview and ends at V4MigrationProcess.
  answerFor({ isV4PasswordSet: false, isV4AddressBookAvailable: true, shouldBackup: false })
  await press('Start')
  screen.getByText('Encrypted address book')
  expect(opened).toEqual([])
  await press('Next')
  expect(opened).toEqual(['V4MigrationProcess'])
})

it('asks for the old password until it is right', async () => {
  answerFor({ isV4PasswordSet: true, isV4AddressBookAvailable: true, shouldBackup: true })
  await press('Start')
  // Looks the field up anew on every call, so the same helper can show at the end that it is gone.
  const findField = () => screen.queryByLabelText('Enter v4 password', { selector: 'input' })
  const type = (value: string) =>
    act(async () => fireEvent.change(findField() ?? document.body, { target: { value } }))
  await type('wrong')
  await press('Confirm')
  expect(opened).toEqual([])
  await type('right')
  await press('Confirm')
  expect(opened).toEqual(['V4MigrationPreview'])
  expect(findField()).toBeNull()
  expect(screen.getByRole('button', { name: 'Start' }).getAttribute('aria-busy')).toBe('false')
})

it('goes on without the old password', async () => {
  answerFor({ isV4PasswordSet: true, isV4AddressBookAvailable: true, shouldBackup: true })
  await press('Start')
  await press('Forgot it?')
  // Cancelling ends the whole attempt without opening a page, which is why Start has to be pressed
  // again.
  await press('Cancel')
  expect(opened).toEqual([])
  await press('Start')
  await press('Forgot it?')
  await press('Continue')
  // Although shouldBackup is true, this way leads straight to the process page and not to the
  // preview.
  expect(opened).toEqual(['V4MigrationProcess'])
})

it('lets nobody go on within three seconds', async () => {
  const push = vi.fn()
  await act(async () => {
    Dialog.show({ renderContent: <ConfirmMigrationContent navigation={{ push }} /> })
  })
  // Each round takes 1000 ms, 500 in press and 500 in pass. The clicks fall at 0, 1000 and 2000
  // ms, and after the third round the three seconds are over and the button reads Confirm.
  for (const text of ['3s', '2s', '1s']) {
    await press(text)
    await pass(500)
  }
  expect(push).not.toHaveBeenCalled()
  await press('Confirm')
  expect(push).toHaveBeenCalledWith('V4MigrationProcess')
})
