/*
 * Lets every named logger write to the same file log. consoleFunc uses no "this" and can be handed
 * over bare.
 */
import { createLoggerExtensions } from './base/createLoggerExtensions'
import { fileLogger } from './fileLogger'

export const getLoggerExtension = createLoggerExtensions({ write: fileLogger.consoleFunc })
