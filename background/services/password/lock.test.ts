/*
 * Checks when the app locks and what a lock does to the remembered password, against a background
 * that is built anew for each test. The atoms are shared by these backgrounds, so they are reset
 * around each test, and setUp then brings the service to an unlocked state with a password in the
 * cache. From there a test moves the last activity, the firmware state or lockedAt, calls the
 * service, and reads passwordAtom and the cache, which have to change together.
 */
import { afterEach, beforeEach, expect, it } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EPasswordMode } from '@shared/enums/password'
import { createTestBackground } from '@background/testing/createTestBackground'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import {
  firmwareUpdateRetryAtom,
  firmwareUpdateWorkflowRunningAtom,
  passwordAtom,
  passwordPersistAtom,
  settingsLastActivityAtom,
} from '@background/states/atoms'

const MINUTE = 60_000

const resetAtoms = async () => {
  await passwordPersistAtom.set(JOTAI_RESET)
  await firmwareUpdateWorkflowRunningAtom.set(JOTAI_RESET)
  await firmwareUpdateRetryAtom.set(JOTAI_RESET)
}
beforeEach(resetAtoms)
afterEach(resetAtoms)

async function setUp({ isPasswordSet = true } = {}) {
  const { servicePassword } = createTestBackground().backgroundApi
  // Its own start-up would correct the status otherwise.
  await servicePassword.restorePasswordStatus()
  // Sets the status alone and stores no password, which is enough because shouldLockApp reads just
  // isPasswordSet and the duration. The cached 'a' exists only so that a lock has something to
  // clear.
  await servicePassword.setPasswordSetStatus(isPasswordSet)
  await servicePassword.setAppLockDuration(5)
  await servicePassword.setCachedPassword({ password: await encodeSensitiveTextAsync({ text: 'a' }) })
  await servicePassword.unLockApp()
  return servicePassword
}

// The allowed time is 5 minutes and the age is rounded down: 4.9 becomes 4 and stays open, 5
// locks. At -1 the last activity lies a minute in the future, which locks by itself. With 1 by the
// clock but 5 by uptime the longer span has to win. Without a password even 100 minutes don't
// lock.
it.each([
  ['used a while ago', 4.9, 4.9, true, true],
  ['left alone', 5, 5, true, false],
  ['the clock was set back', -1, 1, true, false],
  ['left alone, and the clock was set back by less than that', 1, 5, true, false],
  ['without a password', 100, 100, false, true],
])('on return to the app: %s', async (_case, minutesByClock, idleMinutes, isPasswordSet, unLock) => {
  const servicePassword = await setUp({ isPasswordSet })
  await settingsLastActivityAtom.set({
    time: Date.now() - minutesByClock * MINUTE,
    uptime: performance.now() - idleMinutes * MINUTE,
  })
  await servicePassword.checkLockStatus()
  expect(await passwordAtom.get()).toEqual({ unLock, manualLocking: false })
  expect(Boolean(servicePassword.getCachedPassword())).toBe(unLock)
})

it('locks at once when asked to, but not while firmware is installed', async () => {
  const servicePassword = await setUp()
  // With no retry pending and no question from the device this counts as a running update, so
  // lockApp returns before it touches the cache or passwordAtom.
  await firmwareUpdateWorkflowRunningAtom.set(true)
  await servicePassword.lockApp()
  expect(await passwordAtom.get()).toEqual({ unLock: true, manualLocking: false })
  expect(servicePassword.getCachedPassword()).toBeDefined()

  // It has failed, and waits for the user.
  await firmwareUpdateRetryAtom.set({ id: 'task', error: { name: 'Error', message: '' } })
  await servicePassword.lockApp()
  expect(await passwordAtom.get()).toEqual({ unLock: false, manualLocking: true })
  expect(servicePassword.getCachedPassword()).toBeUndefined()
})

it('forgets a password that is still being checked when the app locks', async () => {
  const { backgroundApi } = createTestBackground()
  const { servicePassword } = backgroundApi
  await servicePassword.restorePasswordStatus()
  const password = await encodeSensitiveTextAsync({ text: 'correct horse' })
  await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
  // Not awaited, so the lock comes while the check is under way. lockApp empties the cache, and
  // the check that ends afterwards must not fill it again.
  const checking = servicePassword.verifyPassword({ password, passwordMode: EPasswordMode.PASSWORD })
  await servicePassword.lockApp()
  await checking
  expect(servicePassword.getCachedPassword()).toBeUndefined()
})

it('counts a lock by a clock that ran ahead no longer than to the next unlock, or payments would be refused', async () => {
  const servicePassword = await setUp()
  // An hour ahead of now, as if the clock had been put right after the lock. Unlocking has to
  // bring it back to the present at the latest.
  servicePassword.lockedAt = Date.now() + 60 * MINUTE
  await servicePassword.unLockApp()
  expect(servicePassword.lockedAt).toBeLessThanOrEqual(Date.now())
})
