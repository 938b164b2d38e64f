/*
 * Makes the app's synchronous store, closed by the same reset state as `appStorage`.
 */
import { platform } from '@platform/index'
import { appResetState } from './appResetState'
import { createAppSyncStorage } from './createAppSyncStorage'

export const syncStorage = createAppSyncStorage({ store: platform.syncStorage, resetState: appResetState })
