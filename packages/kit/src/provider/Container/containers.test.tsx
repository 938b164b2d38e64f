/*
 * Mounts the containers that react to app events side by side and drives them through appEventBus.
 * Fake timers are on in each test, so time moves only through pass, which also lets promises
 * settle inside act. Questions go through ask, which registers a callback with servicePromise and
 * records how it is settled. Notices, warnings and links are emitted and then looked up on the
 * screen.
 */
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { LazyLoad } from '@shared/lazyLoad/LazyLoad'
import { ThemeProvider } from '../ThemeProvider'
import { DiskFullWarningDialogContainer } from './DiskFullWarningDialogContainer'
import { ErrorToastContainer } from './ErrorToastContainer'
import { FullWindowOverlayContainer } from './FullWindowOverlayContainer'
import { PrevCheckBeforeSendingContainer } from './PrevCheckBeforeSendingContainer'
import { UpdatedAppContainer } from './UpdatedAppContainer'
import { VerifyTxContainer } from './VerifyTxContainer'
import { WalletConnectModalContainer } from './WalletConnectModalContainer'

const { servicePromise } = backgroundApiProxy.backgroundApi

beforeEach(async () => {
  vi.useFakeTimers()
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <PrevCheckBeforeSendingContainer />
      <VerifyTxContainer />
      <ErrorToastContainer />
      <DiskFullWarningDialogContainer />
      <UpdatedAppContainer />
      <WalletConnectModalContainer />
    </ThemeProvider>,
  )
  // The listeners have to be in place before a test emits, since an event that nobody hears yet is
  // lost.
  await pass(100)
})
afterEach(() => {
  // Unmounting comes first, so that timers set on the fake clock are also cleared on it.
  cleanup()
  vi.useRealTimers()
})

/**
 * The async variant lets promise callbacks run between timers. beforeEach may use this constant
 * from above, because hooks run only after the module has been evaluated.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

async function press(name: string) {
  await act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  await pass(1000)
}

/** The background's side of a question. */
function ask(emit: (promiseId: number) => void) {
  // One mock records both outcomes, so its list of calls shows how often the question was answered
  // as well as how.
  const answer = vi.fn<(answer: string, value?: unknown) => void>()
  emit(
    servicePromise.createCallback({
      resolve: () => answer('accepted'),
      reject: (error) => answer('refused', error),
    }),
  )
  return answer
}

test('a question before sending gets one answer, whatever closes it', async () => {
  const askAboutAddress = () =>
    ask((promiseId) =>
      appEventBus.emit(EAppEventBusNames.CheckAddressBeforeSending, { promiseId, type: 'scam' }),
    )
  // Cancel and Close must look the same to the asker: a rejection with this error.
  const refusal = ['refused', expect.objectContaining({ message: 'PreCheckBeforeSendingCancelError' })]
  for (const [button, expected] of [
    ['Confirm', ['accepted']],
    ['Cancel', refusal],
    ['Close', refusal],
  ] as const) {
    const answer = askAboutAddress()
    await pass(100)
    expect(screen.getByText(/reported as a scam/)).toBeTruthy()
    await press(button)
    // Comparing the whole list catches a second answer, such as a refusal sent when the dialog
    // closes after Confirm.
    expect(answer.mock.calls, button).toEqual([expected])
  }

  const answer = ask((promiseId) =>
    appEventBus.emit(EAppEventBusNames.doubleConfirmTxFeeInfo, { promiseId, doubt: 'unchecked' }),
  )
  await pass(100)
  expect(screen.getByText('Network fee not checked')).toBeTruthy()
  await press('Continue')
  expect(answer.mock.calls).toEqual([['accepted']])
})

test('notices of one kind show once, with all that they say', async () => {
  const show = (title: string, details: { errorCode?: number; message?: string } = {}) =>
    appEventBus.emit(EAppEventBusNames.ShowToast, { method: 'error', title, ...details })
  // The first two share code 403 and count as one kind: the earlier notice stays and the later is
  // dropped. The third has no code and shows beside it.
  show('Refused', { errorCode: 403, message: 'Try again later' })
  show('Refused too', { errorCode: 403 })
  show('Offline')
  await pass(100)
  expect(screen.getByText('Try again later')).toBeTruthy()
  expect(screen.getByText('Offline')).toBeTruthy()
  expect(screen.queryByText('Refused too')).toBeNull()
})

test('a full disk is told once, and again when it happens after a while', async () => {
  const meet = () => appEventBus.emit(EAppEventBusNames.ShowSystemDiskFullWarning)
  // Six events, at 0, 500 and so on up to 2500 ms, must leave a single dialog.
  for (let time = 0; time < 3000; time += 500) {
    meet()
    await pass(500)
  }
  expect(screen.getAllByText('Storage full')).toHaveLength(1)
  await press('Got it')
  expect(screen.queryByText('Storage full')).toBeNull()
  // By now 1500 ms have passed since the last event, and the dialog is closed, so the warning may
  // open again.
  meet()
  await pass(100)
  expect(screen.getAllByText('Storage full')).toHaveLength(1)
})

test('code that an update took away is told of, unless the app is only offline, still the same, or a page tells', async () => {
  // One script of the app and one of a browser extension. The type text/plain keeps the browser
  // from running them, and setAttribute keeps each src exactly as written.
  const scripts = ['/assets/start-1.js', 'chrome-extension://id/script.js'].map((src) => {
    const script = Object.assign(document.createElement('script'), { type: 'text/plain' })
    script.setAttribute('src', src)
    return script
  })
  document.head.append(...scripts)
  const answer = vi.spyOn(window, 'fetch')
  const miss = async (payload: Error) => {
    // Vite sends this event on the window when a dynamically imported chunk fails to load, with
    // the error as its payload.
    window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }))
    await pass(1000)
    return screen.queryAllByText('The app was updated').length
  }
  answer.mockRejectedValueOnce(new Error('offline'))
  expect(await miss(new Error('key code'))).toBe(0)
  // The page still names start-1.js, so nothing was updated. That it lacks the extension's script
  // must not count as a change.
  answer.mockResolvedValueOnce(new Response('<script src="/assets/start-1.js">'))
  expect(await miss(new Error('key code'))).toBe(0)
  // From here on each fetch finds start-2.js, so only the error itself can keep the notice away.
  answer.mockImplementation(async () => new Response('<script src="/assets/start-2.js">'))
  // The loader reads pageError only when preload runs, by which time the constant below is set.
  const Page = LazyLoad<object>(() => Promise.reject(pageError), { Failure: () => null })
  const pageError = new Error('page')
  await expect(Page.preload()).rejects.toThrow('page')
  // The same error object has already failed in a LazyLoad with a Failure view of its own, so the
  // page tells of it and no notice is due.
  expect(await miss(pageError)).toBe(0)
  expect(await miss(new Error('key code'))).toBe(1)
  // A further miss must not add a second notice.
  expect(await miss(new Error('more of it'))).toBe(1)
  for (const script of scripts) script.remove()
  answer.mockRestore()
})

test('whoever waits for a wallet elsewhere hears when its link is closed, and not when a new one comes', async () => {
  const closed = vi.fn()
  appEventBus.on(EAppEventBusNames.WalletConnectCloseModal, closed)
  for (const uri of ['wc:first', 'wc:second']) {
    appEventBus.emit(EAppEventBusNames.WalletConnectOpenModal, { uri })
    await pass(1000)
  }
  // The second link takes the place of the first in one dialog, and that replacement must not be
  // reported as a close.
  expect(screen.getAllByText('Connect another wallet')).toHaveLength(1)
  expect(closed).not.toHaveBeenCalled()
  const dialog = within(screen.getByRole('dialog', { name: 'Connect another wallet' }))
  await act(async () => void fireEvent.click(dialog.getByRole('button', { name: 'Close' })))
  await pass(1000)
  expect(closed).toHaveBeenCalledTimes(1)
  expect(screen.queryByText('Connect another wallet')).toBeNull()
  // The bus outlives the rendered tree, so cleanup wouldn't remove this listener.
  appEventBus.off(EAppEventBusNames.WalletConnectCloseModal, closed)
})
