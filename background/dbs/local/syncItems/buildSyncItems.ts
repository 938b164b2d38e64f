import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { RecordSyncManager } from './RecordSyncManager'

/** Of records that change now. Those that can't be synced get none. */
export async function buildSyncItems<Stored>({
  manager,
  dbRecords,
}: {
  manager: RecordSyncManager<Stored>
  dbRecords: Stored[]
}): Promise<DBCloudSyncItem[]> {
  if (dbRecords.length === 0) return []
  const syncCredential = await manager.getSyncCredential()
  const change = { syncCredential, isDeleted: false, dataTime: Date.now() }
  const items = await Promise.all(
    dbRecords.map((dbRecord) => manager.buildSyncItemByDBQuery({ ...change, dbRecord })),
  )
  return items.filter((item) => item !== undefined)
}
