/*
 * Builds the app's asynchronous text store over the platform's and publishes it on
 * `appSingletons`. It shares `appResetState` with `syncStorage`, so one reset closes both to new
 * values.
 */
import { platform } from '@platform/index'
import { appSingletons } from '@shared/singletons/appSingletons'
import { appResetState } from './appResetState'
import { buildAppStorageFactory } from './buildAppStorageFactory'
import type { AppStorage } from './buildAppStorageFactory'
import { storageAccessMonitor } from './storageAccessMonitor'
import { syncStorage } from './syncStorage'

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    $appStorage?: AppStorage
  }
}

/** Small texts under a key; what has structure is kept as JSON text. */
export const appStorage = buildAppStorageFactory({
  store: platform.keyValueStorage,
  syncStorage,
  resetState: appResetState,
  monitor: storageAccessMonitor,
})
// Code that reads the singleton before this module has run finds it missing.
appSingletons.$appStorage = appStorage
