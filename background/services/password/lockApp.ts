import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { measureAge } from '@shared/helpers/readMoment'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import {
  firmwareUpdateRetryAtom,
  firmwareUpdateWorkflowRunningAtom,
  hardwareUiStateAtom,
  passwordAtom,
  passwordPersistAtom,
  passwordPromptPromiseTriggerAtom,
  settingsLastActivityAtom,
} from '@background/states/atoms'

const questions: readonly (Action | undefined)[] = [Action.REQUEST_BUTTON, Action.REQUEST_PIN]

/**
 * Whether an update runs. One that waits for the user, maybe for ever, doesn't count: it has failed, or the device asks
 * something.
 */
async function isFirmwareInstalled(): Promise<boolean> {
  if (!(await firmwareUpdateWorkflowRunningAtom.get()) || (await firmwareUpdateRetryAtom.get())) return false
  return !questions.includes((await hardwareUiStateAtom.get())?.action)
}

/** Doesn't lock in the middle of a firmware update or of a move of data from the previous version. */
export async function lockApp({
  backgroundApi: {
    serviceAddressBook,
    serviceHyperliquid,
    serviceNostr,
    servicePassword,
    serviceV4Migration,
    serviceVudadCloudSync,
  },
  manual,
}: {
  backgroundApi: BackgroundApi
  manual: boolean
}): Promise<void> {
  // The saved addresses are checked anew by whoever reads them next.
  serviceAddressBook.verifyHashTimestamp = undefined
  if (await isFirmwareInstalled()) return
  if (await serviceV4Migration.isAtMigrationPage()) return
  servicePassword.lockedAt = Date.now()
  servicePassword.clearCachedPassword()
  await serviceNostr.forgetSites()
  await serviceVudadCloudSync.clearCachedSyncCredential()
  // The key that trades would stay in memory.
  void runAndLogFailure('Trading could not be locked', () => serviceHyperliquid.disposeExchangeClients())
  // Whoever unlocks would enter the passcode once more, for what somebody else may have begun.
  const { passwordPromptPromiseTriggerData: prompt } = await passwordPromptPromiseTriggerAtom.get()
  if (prompt) await servicePassword.cancelPasswordPromptDialog(prompt.idNumber)
  await passwordAtom.set((state) => ({
    ...state,
    unLock: false,
    manualLocking: manual || state.manualLocking,
  }))
}

/** Whether the app was left alone for as long as the user allows. A clock that was set back locks too. */
export async function shouldLockApp({ leastMinutes = 0 } = {}): Promise<boolean> {
  const { isPasswordSet, appLockDuration } = await passwordPersistAtom.get()
  if (!isPasswordSet) return false
  const lastActivity = await settingsLastActivityAtom.get()
  return (
    Date.now() < lastActivity.time ||
    Math.floor(measureAge(lastActivity) / getTimeDurationMs({ minute: 1 })) >=
      Math.max(appLockDuration, leastMinutes)
  )
}
