/*
 * Checks the timing of the home page's background work with real atoms and replaced service
 * methods. Mounting must start nothing, coming back must start the daily registration after five
 * seconds, and a changed currency must be reported without a delay. The password atoms are set
 * first, since the test moves the page in and out of focus by locking and unlocking.
 */
import { act, cleanup, render } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { markBackgroundMethod } from '@background/api/backgroundMethod'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordAtom, passwordPersistAtom, settingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { NotificationRegisterDaily } from './NotificationRegisterDaily'

afterEach(async () => {
  cleanup()
  vi.useRealTimers()
  vi.restoreAllMocks()
  // The atoms outlive a test, so what was set here would otherwise leak into the next one.
  for (const atom of [passwordAtom, passwordPersistAtom, settingsPersistAtom]) await atom.set(JOTAI_RESET)
})

it('does the daily jobs once the user has been back for a while, and tells of new settings at once', async () => {
  const { serviceNotification } = backgroundApiProxy.backgroundApi
  const register = markBackgroundMethod(
    vi.spyOn(serviceNotification, 'registerClientDaily').mockResolvedValue(),
  )
  const update = markBackgroundMethod(
    vi.spyOn(serviceNotification, 'updateClientBasicAppInfo').mockResolvedValue(),
  )
  await passwordPersistAtom.set((current) => ({ ...current, isPasswordSet: true }))
  const setUnlocked = (unLock: boolean) => act(() => passwordAtom.set((current) => ({ ...current, unLock })))
  await setUnlocked(true)
  // Just the timeouts are faked, and before rendering, so that the delay of the jobs is under the
  // test's control.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await act(async () => void render(<NotificationRegisterDaily />))
  // Twice the delay of 5000 ms: a job started by the mount would have run by now.
  await vi.advanceTimersByTimeAsync(10_000)
  expect([register.mock.calls.length, update.mock.calls.length]).toEqual([0, 0])

  // Two returns in a row, which the debounce has to fold into one run.
  for (const isUnlocked of [false, true, false, true]) await setUnlocked(isUnlocked)
  // One millisecond short of the delay, and the next step completes it: 4999 + 1 = 5000.
  await vi.advanceTimersByTimeAsync(4999)
  expect(register).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(register).toHaveBeenCalledOnce()

  const currencyInfo = { id: 'eur', symbol: '€' }
  // No time is advanced after this, so the call can't have waited for a timer.
  await act(() => settingsPersistAtom.set((current) => ({ ...current, currencyInfo })))
  expect(update).toHaveBeenCalledOnce()
})
