/*
 * Importing this builds the background at once and wraps it in the proxy for screens. The same
 * proxy is also put among the app's singletons, whose type is extended here to hold it.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import { backgroundApiInit } from './backgroundApiInit'
import { createBackgroundApiProxy } from './createBackgroundApiProxy'
import type { BackgroundApiProxy } from './createBackgroundApiProxy'

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    $backgroundApiProxy?: BackgroundApiProxy
  }
}

/** Screens reach the background through this and nothing else. */
export const backgroundApiProxy = createBackgroundApiProxy({ backgroundApi: backgroundApiInit() })
appSingletons.$backgroundApiProxy = backgroundApiProxy
