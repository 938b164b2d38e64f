/*
 * Makes the app's storage monitor, which counts calls only in development mode.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import { createStorageAccessMonitor } from './createStorageAccessMonitor'

export const storageAccessMonitor = createStorageAccessMonitor({
  checkEnabled: () => import.meta.env.MODE === 'development',
  toastWarningEnabled: true,
  // The toast is looked up at each warning; while there is none, the warning is dropped.
  showWarning: (warning) => appSingletons.$Toast?.error(warning),
})
