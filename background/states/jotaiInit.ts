import { errorHelpers } from '@shared/errors/errorHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import './atoms'
import { globalJotaiStorageReadyHandler } from './globalJotaiStorageReadyHandler'
import { storedValuesReady } from './storedValuesReady'

/** Brings the stored values of all atoms in and tells the screens. Never fails: they show what went wrong. */
export async function jotaiInit(): Promise<void> {
  try {
    await storedValuesReady()
    globalJotaiStorageReadyHandler.resolveReady(true)
  } catch (error) {
    defaultLogger.app.error.log('The stored state could not be read', errorHelpers.toPlainErrorObject(error))
    globalJotaiStorageReadyHandler.resolveReady(false)
  }
}
