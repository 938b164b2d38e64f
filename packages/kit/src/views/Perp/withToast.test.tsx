/*
 * Tests what the user gets to see while withToast runs an action, and what it does when the same
 * action is sent twice. Toasts and ShowToast events both end up in one list, so a test can check
 * the number and the order of notices whichever way they came. Time is faked, since the loading
 * notice depends on a delay, and each test must move the clock itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { platform } from '@platform/index'
import { KelvraAppError, PasswordPromptDialogCancel } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { EActionType, withToast } from './withToast'

const shown: string[] = []
const note = ({ title = '' }: { title?: string }) => void shown.push(title)

beforeEach(() => {
  vi.useFakeTimers()
  shown.length = 0
  for (const kind of ['success', 'error', 'loading'] as const) {
    vi.spyOn(Toast, kind).mockImplementation((options) => {
      note(options)
      // Closing is noted too, which shows that the loading notice goes before the next one comes.
      return { close: () => void shown.push('closed') }
    })
  }
  appEventBus.on(EAppEventBusNames.ShowToast, note)
})
afterEach(() => {
  // The bus outlives a test, so a listener left on it would note each later event twice.
  appEventBus.off(EAppEventBusNames.ShowToast, note)
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Runs an action that settles after ms and returns the notices it led to. The failure is caught at
 * once and becomes the result, so it never counts as an unhandled rejection.
 */
const run = async (ms: number, error?: Error) => {
  const asyncFn = () =>
    new Promise<void>((resolve, reject) => {
      setTimeout(() => (error ? reject(error) : resolve()), ms)
    })
  const result = withToast({ actionType: EActionType.ORDER_OPEN, asyncFn }).catch((failure) => failure)
  // Must come before the await, as the action can't settle while the faked clock stands still.
  // 3000 outlasts the slowest case, 2000.
  await vi.advanceTimersByTimeAsync(3000)
  // The very same error object must come back out; after a success both sides are undefined.
  expect(await result).toBe(error)
  return shown
}

/**
 * The notice is German and the exchange's own text English, so a test can tell which of them a
 * decision rests on.
 */
const refusal = (exchangeText: string) => {
  const perpsFailure = { notice: 'Abgelehnt', outcome: 'refused', exchangeText }
  return new KelvraAppError({ message: 'Abgelehnt', autoToast: true, data: { perpsFailure } })
}

// The loading notice waits 300 ms. An action of 100 ms never shows it; one of 2000 ms shows it at
// 300 and closes it before the success notice.
it.each([
  ['a quick success', 100, undefined, ['Order placed']],
  ['a slow success', 2000, undefined, ['Processing', 'closed', 'Order placed']],
  ['a refusal', 100, refusal('Order must have minimum value of $10.'), ['Abgelehnt']],
  ['a prompt that the user closed', 100, new PasswordPromptDialogCancel(), []],
])('gives one notice of %s', async (_name, ms, error, notices) => {
  expect(await run(ms, error)).toEqual(notices)
})

it('knows a key that no longer trades in any language, and has the account checked', async () => {
  const ask = vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)
  const error = refusal(`User or API Wallet 0x${'ab'.repeat(20)} does not exist.`)
  // Exactly one notice: the advice takes the place of 'Abgelehnt' and doesn't follow it.
  expect(await run(100, error)).toEqual([expect.stringContaining('Enable trading again')])
  expect(ask).toHaveBeenCalledWith('serviceHyperliquid.checkPerpsAccountStatus')
})

it('asks before it sends the same again, or the app closes, while something is on its way', async () => {
  const letGo = vi.fn()
  const hold = vi.spyOn(platform.appExit, 'hold').mockReturnValue(letGo)
  // Closes the dialog as soon as it is shown, which stands for a user who decides against sending
  // again.
  const ask = vi.spyOn(Dialog, 'show').mockImplementation(({ onClose }) => {
    void onClose?.()
    return { close: async () => undefined, getForm: () => undefined, isExist: () => false }
  })
  const sent: string[] = []
  const close = async (size: string) => {
    const asyncFn = async () => {
      sent.push(size)
      await wait(1000)
    }
    await withToast({ actionType: EActionType.ORDERS_CLOSE, work: [size], asyncFn })
  }
  // All three start in the same tick. The second '0.5' finds the first still on its way, while
  // '0.2' is different work and goes out unasked.
  const closings = ['0.5', '0.5', '0.2'].map(close)
  await vi.advanceTimersByTimeAsync(900)
  // At 900 of 1000 ms, two actions hold the app open and neither has let go. The declined one
  // never took a hold.
  expect([hold, letGo].map(({ mock }) => mock.calls.length)).toEqual([2, 0])
  await vi.advanceTimersByTimeAsync(100)
  await Promise.all(closings)
  expect(letGo).toHaveBeenCalledTimes(2)
  expect(ask).toHaveBeenCalledOnce()
  expect(sent).toEqual(['0.5', '0.2'])
  // Once the first has finished, the same size is no repetition and goes out without a question.
  void close('0.5')
  expect(sent).toHaveLength(3)
  // Lets the last action finish, so that it doesn't stay in the module's set of running work.
  await vi.advanceTimersByTimeAsync(1000)
})
