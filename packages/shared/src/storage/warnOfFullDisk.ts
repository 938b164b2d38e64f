/*
 * Runs a write and, if it fails for lack of room, announces that and throws a translated error
 * instead. Other failures pass through unchanged.
 */
import { ObjectDatabaseError } from '@platform/objectDatabase/ObjectDatabaseError'
import { KelvraError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

const isFull = (error: unknown) =>
  error instanceof ObjectDatabaseError
    ? error.code === 'storageFull'
    : error instanceof Error && error.name === 'QuotaExceededError'

/** Only the user can make room, so they are told whoever meets the failure. */
export async function warnOfFullDisk<Result>(write: () => Promise<Result>): Promise<Result> {
  try {
    // Without `await` a rejected promise would leave the function past the `catch`.
    return await write()
  } catch (cause) {
    if (!isFull(cause)) throw cause
    appEventBus.emit(EAppEventBusNames.ShowSystemDiskFullWarning)
    const error = new KelvraError({ key: ETranslations.extension_disk_full_desc })
    // Keeps the store's own error within reach of whoever handles the translated one.
    error.cause = cause
    throw error
  }
}
