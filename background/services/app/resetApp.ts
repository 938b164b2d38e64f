import { platform } from '@platform/index'
import { appResetState } from '@shared/storage/appResetState'
import { appStorage } from '@shared/storage/appStorage'
import { EAppSyncStorageKeys } from '@shared/storage/EAppSyncStorageKeys'
import type { BackgroundApi } from '../../api/BackgroundApi'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { hasWallets } from '../dbBackup/accountBucket'
import { biologyAuthUtils } from '../password/biologyAuth/biologyAuthUtils'

const removeNotifications = async () => {
  const { list, remove } = platform.notifications
  await Promise.all((await list()).map(remove))
}

/**
 * Wallets go first, also those of the previous version: when they can't be erased, nothing else is, and the caller
 * learns why. The daily copy goes before them, or the next start would offer to bring them back. Afterwards the app
 * can't go on, so one store that resists doesn't keep the others.
 */
export async function resetApp(backgroundApi: BackgroundApi): Promise<void> {
  const { localDb, serviceDBBackup, serviceWalletConnect, simpleDb, v4dbHubs } = backgroundApi
  appResetState.startResetting()
  try {
    // Fails where another tab has taken the wallets, before anything is gone.
    await (await localDb.ready).write(() => undefined)
    await serviceDBBackup.eraseBackup()
    await v4dbHubs.reset()
    await localDb.reset()
  } catch (error) {
    appResetState.endResetting()
    // The wallets that are still there may have lost their copy.
    await serviceDBBackup.expireBackup()
    throw error
  }
  const { syncStorage } = platform
  // Whoever closes the app now thinks that all is erased: the next start sees to it.
  await runAndLogFailure('A reset that is cut off would not be finished', () =>
    syncStorage.set(EAppSyncStorageKeys.reset_unfinished, true),
  )
  const { cacheFolder, documentFolder } = platform.files
  const erasures = [
    // Secure items can only be removed one by one.
    () => biologyAuthUtils.erasePasswords(),
    () => serviceWalletConnect.eraseKeys(),
    () => simpleDb.vudad.clearRawData(),
    () => platform.loginProvider.signOut(),
    () => platform.cloudDrive.signOut(),
    () => simpleDb.lightning.clearRawData(),
    () => appStorage.clear(),
    removeNotifications,
    () => platform.files.remove(documentFolder),
    () => platform.files.remove(cacheFolder),
  ]
  await Promise.all(erasures.map((erase) => runAndLogFailure('A store could not be erased', erase)))
  await runAndLogFailure('What was erased may stay in the files for a while', async () => {
    await platform.objectDatabase.wipe()
    await platform.requests.stayLetIn()
  })
  await runAndLogFailure('A store could not be erased', () => syncStorage.clearAll())
  // The reset ends with this run of the app: what still holds old values must not store them again.
  platform.appRestart.restart({ atFirstPage: true })
}

/** Whether the app starts anew, because it was closed during a reset. Wallets that are there count for more. */
export async function finishReset(backgroundApi: BackgroundApi): Promise<boolean> {
  const { syncStorage } = platform
  if (!syncStorage.getBoolean(EAppSyncStorageKeys.reset_unfinished)) return false
  if (hasWallets(await backgroundApi.localDb.ready)) {
    syncStorage.delete(EAppSyncStorageKeys.reset_unfinished)
    return false
  }
  // What is left of it must not keep anybody from the app.
  let isReset = false
  await runAndLogFailure('A reset could not be finished', async () => {
    await resetApp(backgroundApi)
    isReset = true
  })
  return isReset
}
