import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  firmwareUpdateRetryAtom,
  firmwareUpdateWorkflowRunningAtom,
  passwordAtom,
  passwordPersistAtom,
  settingsLastActivityAtom,
} from '@background/states/atoms'

/** Doesn't lock in the middle of a firmware update or of a move of data from the previous version. */
export async function lockApp({
  backgroundApi: { serviceAddressBook, servicePassword, serviceV4Migration },
  manual,
}: {
  backgroundApi: BackgroundApi
  manual: boolean
}): Promise<void> {
  // The saved addresses are checked anew by whoever reads them next.
  serviceAddressBook.verifyHashTimestamp = undefined
  // One that has failed waits for the user, maybe for ever.
  const isUpdating = (await firmwareUpdateWorkflowRunningAtom.get()) && !(await firmwareUpdateRetryAtom.get())
  if (isUpdating) return
  if (await serviceV4Migration.isAtMigrationPage()) return
  servicePassword.clearCachedPassword()
  await passwordAtom.set((state) => ({
    ...state,
    unLock: false,
    manualLocking: manual || state.manualLocking,
  }))
}

/** Whether the app was left alone for as long as the user allows. A clock that was set back locks too. */
export async function shouldLockApp(): Promise<boolean> {
  const { isPasswordSet, appLockDuration } = await passwordPersistAtom.get()
  if (!isPasswordSet) return false
  const idleMs = Date.now() - (await settingsLastActivityAtom.get()).time
  return idleMs < 0 || Math.floor(idleMs / getTimeDurationMs({ minute: 1 })) >= appLockDuration
}
