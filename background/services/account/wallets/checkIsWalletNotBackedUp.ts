import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Asks the screens, which offer the backup where it is missing. The caller stops its action on true. */
export async function checkIsWalletNotBackedUp({
  backgroundApi: { servicePromise },
  walletId,
}: {
  backgroundApi: BackgroundApi
  walletId: string
}): Promise<boolean> {
  try {
    const isBackedUp = await new Promise<boolean>((resolve, reject) => {
      const promiseId = servicePromise.createCallback({ resolve, reject })
      appEventBus.emit(EAppEventBusNames.CheckWalletBackupStatus, { promiseId, walletId })
    })
    return !isBackedUp
  } catch {
    return true
  }
}
