import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** Until the lock page is gone from the screen. */
const PAUSE_AFTER_UNLOCK_MS = 100

/** For what has to wait for the user, such as an opened link. Rejects when the lock's state can't be had. */
export async function whenAppUnlocked(): Promise<void> {
  const { page } = defaultLogger.app
  let unlock = () => {}
  const unlocked = new Promise<void>((resolve) => {
    unlock = resolve
  })
  // Before the question, so that an unlocking during its answer isn't missed.
  appEventBus.on(EAppEventBusNames.UnlockApp, unlock)
  try {
    const isLocked = await backgroundApiProxy.serviceApp.isAppLocked()
    page.isAppLocked(isLocked)
    if (!isLocked) return
    page.addUnlockJob()
    await unlocked
  } finally {
    appEventBus.off(EAppEventBusNames.UnlockApp, unlock)
  }
  page.removeUnlockJob()
  await wait(PAUSE_AFTER_UNLOCK_MS)
}
