import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { BackgroundApi } from '../../api/BackgroundApi'
import type { RecordSyncManager } from '../../dbs/local/syncItems/RecordSyncManager'

type Records<Stored> = {
  backgroundApi: BackgroundApi
  manager: Pick<RecordSyncManager<Stored, unknown>, 'buildSyncItemByDBQuery'>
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
  const dataTime = await backgroundApi.serviceVudadCloudSync.timeNow()
  const items = await Promise.all(
    dbRecords.map((dbRecord) => manager.buildSyncItemByDBQuery({ dbRecord, dataTime, isDeleted })),
  )
  return items.filter((item) => item !== undefined)
}

/** Stores a change together with what tells the user's other devices of it. */
export async function writeWithCloudSync<Stored>({
  write,
  replaced = [],
  skipSaveLocalSyncItem,
  ...records
}: Records<Stored> & {
  write: () => Promise<void>
  /** As they were. What other devices know under a key that changed would stay there for good. */
  replaced?: Stored[]
  /** For changes that came from another device. */
  skipSaveLocalSyncItem?: boolean
}): Promise<void> {
  if (skipSaveLocalSyncItem) {
    await write()
    return
  }
  const { localDb, serviceVudadCloudSync } = records.backgroundApi
  const changed = await buildSyncItems(records)
  const old = await buildSyncItems({ ...records, dbRecords: replaced, isDeleted: true })
  const items = [...changed, ...old.filter(({ id }) => !changed.some((item) => item.id === id))]
  const isAvailable = await serviceVudadCloudSync.isCloudSyncIsAvailable()
  // Nobody was ever told of these, so nothing of what the user deletes has to stay here.
  const isForgotten = (item: DBCloudSyncItem) => item.isDeleted && !item.serverUploaded && !isAvailable
  await localDb.addAndUpdateSyncItems({ items: items.filter((item) => !isForgotten(item)), fn: write })
  const keys = items.filter(isForgotten).map(({ id }) => id)
  if (keys.length > 0) await localDb.removeCloudSyncPoolItems({ keys })
}
