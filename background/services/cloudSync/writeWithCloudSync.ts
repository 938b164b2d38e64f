import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { BackgroundApi } from '../../api/BackgroundApi'
import type { RecordSyncManager } from '../../dbs/local/syncItems/RecordSyncManager'

type Records<Stored> = {
  backgroundApi: BackgroundApi
  manager: Pick<RecordSyncManager<Stored>, 'buildSyncItemByDBQuery'>
  dbRecords: Stored[]
  isDeleted: boolean
}

/** All of one change carry the same time. Records that can't be synced get no item. */
export async function buildSyncItems<Stored>({
  backgroundApi,
  manager,
  dbRecords,
  isDeleted,
}: Records<Stored>): Promise<DBCloudSyncItem[]> {
  const { serviceVudadCloudSync } = backgroundApi
  const dataTime = await serviceVudadCloudSync.timeNow()
  const syncCredential = await serviceVudadCloudSync.getSyncCredentialSafe()
  const items = await Promise.all(
    dbRecords.map((dbRecord) =>
      manager.buildSyncItemByDBQuery({ dbRecord, syncCredential, dataTime, isDeleted }),
    ),
  )
  return items.filter((item) => item !== undefined)
}

/** Stores a change together with what tells the user's other devices of it. */
export async function writeWithCloudSync<Stored>({
  write,
  skipSaveLocalSyncItem,
  ...records
}: Records<Stored> & {
  write: () => Promise<void>
  /** For changes that came from another device. */
  skipSaveLocalSyncItem?: boolean
}): Promise<void> {
  const items = skipSaveLocalSyncItem ? [] : await buildSyncItems(records)
  await records.backgroundApi.localDb.addAndUpdateSyncItems({ items, fn: write })
}
