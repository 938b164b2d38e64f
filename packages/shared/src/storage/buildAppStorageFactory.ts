import type { Platform } from '@platform/index'
import type { AppResetState } from './appResetState'
import type { AppSyncStorage } from './createAppSyncStorage'
import type { StorageAccessMonitor } from './createStorageAccessMonitor'
import { warnOfFullDisk } from './warnOfFullDisk'

type Store = Platform['keyValueStorage']

export type AppStorage = Store & { syncStorage: AppSyncStorage }

/** The phone's store of small texts, closed to new values while the app is being reset. */
export function buildAppStorageFactory({
  store,
  syncStorage,
  resetState,
  monitor,
}: {
  store: Store
  syncStorage: AppSyncStorage
  resetState: Pick<AppResetState, 'checkNotInResetting'>
  monitor: Pick<StorageAccessMonitor, 'logAppStorageCall'>
}): AppStorage {
  return {
    ...store,
    syncStorage,
    getItem: (key, tell) => {
      monitor.logAppStorageCall('getItem', key)
      return store.getItem(key, tell)
    },
    // Not async: a refused write throws at the call itself.
    setItem: (key, value, tell) => {
      resetState.checkNotInResetting()
      monitor.logAppStorageCall('setItem', key)
      return warnOfFullDisk(() => store.setItem(key, value, tell))
    },
    multiSet: (pairs) => {
      resetState.checkNotInResetting()
      return warnOfFullDisk(() => store.multiSet(pairs))
    },
  }
}
