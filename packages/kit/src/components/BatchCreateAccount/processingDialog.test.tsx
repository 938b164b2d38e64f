/*
 * Tests the batch dialog by playing the part of the background: tell emits progress and failures
 * on the app event bus, and the open dialog reacts to them. Fake timers drive both the pause
 * before the dialog closes itself and the wait in runBatchWithDialog. Calls to the background end
 * in one spy, which shows that closing the dialog cancels the flow.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Portal } from '@components/index'
import { isGlobalShowDeviceProgressDialogEnabled } from '@kit/provider/Container/deviceProgressDialogSwitch'
import { KelvraError, KelvraErrorAirGapAccountNotFound, SecureQRCodeDialogCancel } from '@shared/errors'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { runBatchWithDialog } from './runBatchWithDialog'
import { showBatchCreateAccountProcessingDialog } from './showBatchCreateAccountProcessingDialog'

/**
 * Service calls on the proxy arrive here under a "service.method" name, which the check for the
 * cancelled flow relies on.
 */
const stop = vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)

/**
 * Advancing inside act lets React apply what timers and promises have changed before the next
 * check.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => {
  vi.useFakeTimers()
  stop.mockClear()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </RawIntlProvider>,
  )
})
// The unmounted dialog's remaining timers get 300 ms on the fake clock. Real timers come back
// last, as pass needs the fake ones.
afterEach(async () => {
  cleanup()
  await pass(300)
  vi.useRealTimers()
})

/**
 * A string becomes a general KelvraError; an Error is used as given, for tests that depend on its
 * class. Both are made plain objects, as in runBatchWithDialog.
 */
const tell = (progressCurrent: number, failure?: string | Error) =>
  act(async () => {
    // With 2 created out of 3, the text "2 accounts" can only come from createdCount, not from a
    // total.
    const progress = { totalCount: 3, progressTotal: 3, createdCount: 2, progressCurrent }
    const error = typeof failure === 'string' ? new KelvraError(failure) : failure
    appEventBus.emit(EAppEventBusNames.BatchCreateAccount, {
      ...progress,
      ...(error && { error: toPlainErrorObject(error) }),
    })
  })
const open = async (options: Partial<Parameters<typeof showBatchCreateAccountProcessingDialog>[0]> = {}) => {
  const navigation = { pop: vi.fn() }
  const onDialogClose = vi.fn()
  await act(async () => {
    showBatchCreateAccountProcessingDialog({ navigation, onDialogClose, ...options })
  })
  return { navigation, onDialogClose }
}

it('says how many accounts are new, and leaves the page that made them', async () => {
  const { navigation } = await open()
  await tell(1)
  screen.getByText('Processing 1/3')
  // 1 of 3 is 33.3 percent, which the bar reports as 33.
  expect(screen.getByRole('progressbar').getAttribute('aria-valuenow')).toBe('33')
  await tell(3)
  screen.getByText('2 accounts')
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Done' })))
  await pass(300)
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(navigation.pop).toHaveBeenCalledOnce()
})

it('says what went wrong, also when the failure is told once more', async () => {
  const { navigation } = await open()
  await tell(1, 'The device is gone')
  // The content ignores what follows a first error, so neither this text nor the progress of 0 may
  // replace what is shown.
  await tell(0, 'Something else')
  screen.getByText('The device is gone')
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Close' })))
  expect(navigation.pop).not.toHaveBeenCalled()
})

it('says it in the user’s words, and nothing to those who have cancelled on the way', async () => {
  await open()
  await tell(1, new KelvraErrorAirGapAccountNotFound())
  screen.getByText('Your device hasn’t shown the keys of these accounts yet')
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Close' })))
  await pass(300)
  await open()
  // Counts as the user's own cancelling, so the dialog closes itself instead of showing a text.
  await tell(1, new SecureQRCodeDialogCancel())
  await pass(300)
  expect(screen.queryByRole('dialog')).toBeNull()
})

// Each way of ending must lead to the same closing steps. The two options set below make the
// dialog close without a press in the first two cases.
it.each([
  ['the end', () => tell(3)],
  ['a failure', () => tell(1, 'The device is gone')],
  ['the user', async () => void fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))],
])('is closed by %s, and then nothing goes on', async (_, end) => {
  const { onDialogClose } = await open({ closeAfterDone: true, closeAfterError: true })
  expect(isGlobalShowDeviceProgressDialogEnabled()).toBe(false)
  await end()
  // Covers the 500 ms pause after the last account and leaves 300 ms for the dialog to go.
  await pass(800)
  expect(isGlobalShowDeviceProgressDialogEnabled()).toBe(true)
  expect(screen.queryByRole('dialog')).toBeNull()
  expect(onDialogClose).toHaveBeenCalledOnce()
  // Calls aren't counted here: after a press on Cancel, both onCancel and onClose cancel the flow.
  expect(stop).toHaveBeenCalledWith('serviceBatchCreateAccount.cancelBatchCreateAccountsFlow')
})

it('makes nothing once the user has cancelled, also before it began', async () => {
  const navigation = { pop: vi.fn() }
  const run = vi.fn(async () => 'made')
  // The time counts from the opening, and run starts after 600 ms. Cancelling at 100 ms therefore
  // comes before run, and cancelling at 700 ms comes while it is going on.
  const cancelAfter = async (ms: number) => {
    let made: Promise<string | undefined> | undefined
    await act(async () => {
      made = runBatchWithDialog({ navigation, run })
    })
    await pass(ms)
    fireEvent.click(screen.getByRole('button', { name: 'Cancel' }))
    await pass(1000)
    return made
  }
  expect(await cancelAfter(100)).toBeUndefined()
  expect(run).not.toHaveBeenCalled()
  // Started at 600 ms, this resolves at about 1100 ms, after the cancel at 700 ms, so "late" does
  // arrive but must be dropped.
  run.mockImplementationOnce(() => new Promise((resolve) => setTimeout(() => resolve('late'), 500)))
  expect(await cancelAfter(700)).toBeUndefined()
  expect(run).toHaveBeenCalledOnce()
})
