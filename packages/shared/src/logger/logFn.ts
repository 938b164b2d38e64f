/*
 * Joins what an entry needs on its way: the settings' first reading, the unnamed logger, and
 * appSingletons, where analytics is looked up at sending.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import { createLogFn } from './base/createLogFn'
import { defaultLoggerConfig } from './defaultLoggerConfig'
import { getLoggerExtension } from './getLoggerExtension'

export const logFn = createLogFn({
  ready: defaultLoggerConfig.savedLoggerConfigAsync,
  logger: getLoggerExtension(),
  singletons: appSingletons,
})
