/*
 * Ties the logger's settings to the app's storage and reports their failures as warnings in the
 * log file.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import { appStorage } from '@shared/storage/appStorage'
import { createLoggerConfig } from './createLoggerConfig'
import { getLoggerExtension } from './getLoggerExtension'

export const defaultLoggerConfig = createLoggerConfig({
  storage: appStorage,
  // Looked up late, because the tree is built on logFn, which needs this module first.
  getLoggerRoot: () => appSingletons.$defaultLogger,
  reportFailure: getLoggerExtension().warn,
})
