/*
 * Finds the manager whose `dataType` equals the given text, and throws for a type that none of
 * them handles.
 */
import { KelvraLocalError } from '@shared/errors'
import type { SyncManagers } from './createSyncManagers'

export function getSyncManager({
  syncManagers,
  dataType,
}: {
  syncManagers: SyncManagers
  dataType: string
}): SyncManagers[keyof SyncManagers] {
  const manager = Object.values(syncManagers).find((each) => each.dataType === dataType)
  if (!manager) throw new KelvraLocalError(`Unsupported data type: ${dataType}`)
  return manager
}
