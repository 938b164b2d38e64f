import { ObjectDatabaseError } from '@platform/objectDatabase/ObjectDatabaseError'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Only the user can make room, so they are told whoever meets the failure. */
export async function warnOfFullDisk<Result>(write: () => Promise<Result>): Promise<Result> {
  try {
    return await write()
  } catch (error) {
    const isFull = error instanceof ObjectDatabaseError && error.code === 'storageFull'
    if (isFull) appEventBus.emit(EAppEventBusNames.ShowSystemDiskFullWarning)
    throw error
  }
}
