/*
 * Creates the app's logger tree over logFn and puts it on appSingletons, where the logger's
 * settings look it up.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import { createDefaultLogger } from './createDefaultLogger'
import { logFn } from './logFn'

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    $defaultLogger?: ReturnType<typeof createDefaultLogger>
  }
}

export const defaultLogger = createDefaultLogger({ logFn })
appSingletons.$defaultLogger = defaultLogger
