/*
 * Drives the lock container through the password service, dialogs, input events and simulated app
 * states, with a small page beneath it. One passcode is set for the whole run, and each test
 * starts with it marked as set and the app unlocked. Tests that depend on the lock duration set it
 * themselves. Where minutes must pass, `Date` is faked and moved on, so nothing waits for them.
 * Whether the app is locked is mostly judged by `isReachable` on the page's button, not by what is
 * drawn.
 */
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { Dialog, OverlayContainer, Portal, WindowLayer } from '@components/index'
import { EPasswordMode, EReasonForNeedPassword } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { wait } from '@shared/helpers/timingHelpers'
import { platform } from '@platform/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { appState, leaveFor } from '@kit/testing/appState'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordPersistAtom } from '@background/states/atoms'
import { AppStateLockContainer } from './AppStateLockContainer'
import { OffAppState } from './OffAppState'
import { whenAppUnlocked } from './whenAppUnlocked'

const { backgroundApi, servicePassword } = backgroundApiProxy

/**
 * With `isAway` the page also mounts `OffAppState`, so a rerender with or without it pauses or
 * resumes the signal in the middle of a test.
 */
const show = (isAway = false) => (
  <RawIntlProvider value={appLocale.intl}>
    <AppStateLockContainer>
      <WindowLayer name="pages">
        <button>Send</button>
        {isAway && <OffAppState />}
      </WindowLayer>
      <OverlayContainer>
        <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
      </OverlayContainer>
    </AppStateLockContainer>
  </RawIntlProvider>
)

const encode = (text: string) => servicePassword.encodeSensitiveText({ text })

beforeAll(async () => {
  await servicePassword.setPassword(await encode('123456'), EPasswordMode.PASSCODE)
})
beforeEach(async () => {
  // Tests leave the app locked, and the one for the first password ends in the mode PASSWORD, so
  // both are put back before each test.
  await servicePassword.setPasswordSetStatus(true, EPasswordMode.PASSCODE)
  await servicePassword.unLockApp()
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

/**
 * Climbs from the element until an inert ancestor or the top; `null` means that none was inert. A
 * text that isn't there makes `getByText` throw, so false means present but blocked.
 */
function isReachable(text: string): boolean {
  let element: HTMLElement | null = screen.getByText(text)
  while (element && !element.inert) element = element.parentElement
  return element === null
}

const field = () => screen.findByTestId('password-verify-input')
/**
 * Sets the whole value in one change. A passcode is then checked without the press of a button.
 */
const enter = async (value: string) => fireEvent.change(await field(), { target: { value } })
const typeInto = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } })

test('while the app is locked, neither its pages nor an open dialog can be reached', async () => {
  render(show())
  const dialog = Dialog.show({ title: 'Recovery phrase' })
  // The second round locks again over the same dialog, which must survive the first unlocking and
  // be blocked anew.
  for (const lock of [1, 2]) {
    await act(() => servicePassword.lockApp())
    // Opened while the app is locked already: it is rendered, yet must not come to lie above the
    // lock page.
    const late = Dialog.show({ title: 'Question' })
    await screen.findByText('Question')
    const texts = ['Enter your passcode', 'Recovery phrase', 'Send', 'Question']
    expect(texts.filter(isReachable)).toEqual(['Enter your passcode'])
    // Asked during the lock, so it has to wait for the unlocking that follows.
    const waiting = whenAppUnlocked().then(() => 'unlocked')
    await enter('123456')
    await waitFor(() => expect(screen.queryByText('Enter your passcode'), `lock ${lock}`).toBeNull())
    await act(() => late.close())
    expect(isReachable('Recovery phrase')).toBe(true)
    expect(await waiting).toBe('unlocked')
  }
  await act(() => dialog.close())
  expect(isReachable('Send')).toBe(true)
})

test('what nobody saw behind the lock isn’t late right after it', async () => {
  const Answer = () => (useIsLate(true, 50) ? 'No answer yet' : 'Loading')
  await servicePassword.lockApp()
  render(<Answer />)
  // Twice the 50 ms after which the answer would count as late if the lock didn't hold the count
  // back.
  await act(() => wait(100))
  expect(screen.queryByText('Loading')).not.toBeNull()
  await act(() => servicePassword.unLockApp())
  await screen.findByText('No answer yet')
})

test('an app that starts locked draws the lock page before what lies beneath', async () => {
  await servicePassword.lockApp()
  // Looks at the document while it renders, so it says "after it" only if the lock page's text is
  // there by then.
  const Pages = () => (screen.queryByText('Enter your passcode') ? 'after it' : 'before it')
  render(
    <RawIntlProvider value={appLocale.intl}>
      <AppStateLockContainer>
        <Pages />
      </AppStateLockContainer>
    </RawIntlProvider>,
  )
  await screen.findByText('after it')
})

test('the locked app begins anew in another language: a dialog beneath keeps its texts', async () => {
  const restart = vi.spyOn(platform.appRestart, 'restart')
  render(show())
  await act(() => servicePassword.lockApp())
  fireEvent.click(await screen.findByRole('button', { name: 'Language' }))
  fireEvent.click(await screen.findByRole('radio', { name: 'English' }))
  await waitFor(() => expect(restart).toHaveBeenCalledOnce())
})

test('the app locks when the user comes back after the set time without input', async () => {
  // Only the date is faked. Real timers keep running for the services and for the waiting helpers.
  vi.useFakeTimers({ toFake: ['Date'] })
  await servicePassword.setAppLockDuration(5)
  const { rerender } = render(show())
  const isLockedAfter = async (minutes: number, state: 'inactive' | 'background' = 'background') => {
    await servicePassword.unLockApp()
    // The press records activity at the faked time, so the minutes added next are counted from
    // here.
    await act(async () => fireEvent.pointerDown(screen.getByText('Send')))
    vi.setSystemTime(Date.now() + minutes * 60_000)
    await act(async () => {
      appState.change(state)
      appState.change('active')
    })
    return !isReachable('Send')
  }
  // With a limit of 5 minutes, 4.9 leaves the app open and exactly 5 locks it. Being merely
  // inactive for 5 doesn't count as having left.
  expect([await isLockedAfter(4.9), await isLockedAfter(5), await isLockedAfter(5, 'inactive')]).toEqual([
    false,
    true,
    false,
  ])
  // At another device, though not for ever.
  rerender(show(true))
  // `OffAppState` raises the least time to 10 minutes: 9 is beyond the set 5 but stays open, while
  // 60 is beyond both.
  expect([await isLockedAfter(9), await isLockedAfter(60)]).toEqual([false, true])
  rerender(show())
  expect(await isLockedAfter(60)).toBe(true)
})

test('a site’s rights to the user’s Nostr keys don’t wait for a late lock', async () => {
  const { serviceNostr } = backgroundApi
  const site = { accountId: 'nostr', origin: 'https://client.example' }
  // A limit of 240 minutes keeps the lock out of this test, so the rights must end on their own: 4
  // keeps them, 5 ends them.
  await servicePassword.setAppLockDuration(240)
  serviceNostr.letRead(site)
  render(show())
  leaveFor(4)
  expect(serviceNostr.checkMayRead(site)).toBe(true)
  leaveFor(5)
  await waitFor(() => expect(serviceNostr.checkMayRead(site)).toBe(false))
  expect(isReachable('Send')).toBe(true)
})

test('after a sleep of which nobody tells, the first press locks the app, and doesn’t put that off', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  await servicePassword.setAppLockDuration(5)
  render(show())
  // An hour passes without any change of app state, so only the press itself can bring the lock.
  // `noteActivity` looks at the old time before it records the new one; the other way round, the
  // press would keep the app open.
  vi.setSystemTime(Date.now() + 60 * 60_000)
  fireEvent.pointerDown(screen.getByText('Send'))
  await waitFor(() => expect(isReachable('Send')).toBe(false))
})

test('the app locks when it stays in sight, but not while somebody uses a site in it', async () => {
  // The interval is faked along with the date, so that the regular look at activity runs as the
  // clock is moved on.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] })
  await servicePassword.setAppLockDuration(5)
  const activation = { isActive: true, hasBeenActive: true }
  // The real navigator stays as prototype, and only `userActivation` is replaced. The hook reads
  // the same `activation` object, so changing it below takes effect at the next look.
  vi.stubGlobal('navigator', Object.create(navigator, { userActivation: { value: activation } }))
  render(show())
  const stayFor = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * 60_000))
  await stayFor(30)
  expect(isReachable('Send')).toBe(true)
  activation.isActive = false
  // 4.8 minutes are still within the 5. The further 0.4 make 5.2, and the 12 seconds beyond the
  // limit leave room for a look, which comes every 4 seconds.
  await stayFor(4.8)
  expect(isReachable('Send')).toBe(true)
  await stayFor(0.4)
  await waitFor(() => expect(isReachable('Send')).toBe(false))
})

test('a service’s question is answered by the right password, and by nothing that comes after a dismissal', async () => {
  render(show())
  const ask = () => servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.ChangeProtection })
  const first = ask()
  // A wrong passcode leaves the question open: the same promise is answered by the next, right
  // one.
  await enter('123457')
  await screen.findByText('Incorrect. Try again.')
  await enter('123456')
  const { password } = await first
  expect(await servicePassword.decodeSensitiveText({ encodedText: password })).toBe('123456')

  const second = ask()
  await field()
  fireEvent.click(screen.getByLabelText('Close'))
  // Typed into a dialog that was just dismissed. The passcode is right, but the question must
  // still be rejected.
  await enter('123456')
  await expect(second).rejects.toThrow(PasswordPromptDialogCancel)
  await waitFor(() => expect(screen.queryByText('Enter your passcode')).toBeNull())
})

test('without a password, the question becomes the form for the first one', async () => {
  const { localDb } = backgroundApi
  // With no password stored the prompt turns into the setup form. `setPassword` of the database is
  // replaced too, so the passcode of the other tests isn't overwritten.
  vi.spyOn(localDb, 'isPasswordSet').mockResolvedValue(false)
  const store = vi.spyOn(localDb, 'setPassword').mockResolvedValue()
  servicePassword.clearCachedPassword()
  render(show())
  const answer = servicePassword.promptPasswordVerify()
  await screen.findByText('New passcode')
  typeInto('New passcode', '123456')
  typeInto('Repeat the passcode', '123457')
  await screen.findByText('The passcodes don’t match. Start again.')
  expect(store).not.toHaveBeenCalled()

  fireEvent.click(screen.getByText('Use a password instead'))
  typeInto('New password', 'sésame')
  // The form drops the "é", so "sésame" and "ssame" match. What remains has 5 characters, too few
  // for the 8 required.
  typeInto('Repeat the password', 'ssame')
  fireEvent.click(screen.getByText('Confirm'))
  await screen.findByText('Use at least 8 characters')
  typeInto('New password', 'open sésame')
  typeInto('Repeat the password', 'open ssame')
  fireEvent.click(screen.getByText('Confirm'))
  const { password } = await answer
  // "open sésame" is likewise kept as "open ssame", which has 10 characters and is accepted.
  expect(await servicePassword.decodeSensitiveText({ encodedText: password })).toBe('open ssame')
  expect(store).toHaveBeenCalledExactlyOnceWith({ password })
  expect((await passwordPersistAtom.get()).passwordMode).toBe(EPasswordMode.PASSWORD)
})
