/*
 * Builds sync items for changed records through the manager of their kind. One time is fetched and
 * shared by all of them, then they are built side by side. The result can be shorter than
 * dbRecords, so positions needn't match.
 */
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { RecordSyncManager } from './RecordSyncManager'

/** Of records that change now. Those that can't be synced get none. */
export async function buildSyncItems<Stored>({
  manager,
  dbRecords,
}: {
  manager: Pick<RecordSyncManager<Stored, unknown>, 'timeNow' | 'buildSyncItemByDBQuery'>
  dbRecords: Stored[]
}): Promise<DBCloudSyncItem[]> {
  // Spares asking for the time when nothing changed.
  if (dbRecords.length === 0) return []
  const change = { isDeleted: false, dataTime: await manager.timeNow() }
  const items = await Promise.all(
    dbRecords.map((dbRecord) => manager.buildSyncItemByDBQuery({ ...change, dbRecord })),
  )
  return items.filter((item) => item !== undefined)
}
