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
  furtherItems = [],
  isRestored = false,
  skipSaveLocalSyncItem,
  ...records
}: Records<Stored> & {
  write: () => Promise<void>
  /** As they were. What other devices know under a key that changed would stay there for good. */
  replaced?: Stored[]
  /** What else other devices are to be told. */
  furtherItems?: DBCloudSyncItem[]
  /** They may be years old: what the member's devices say when the sync begins is newer. */
  isRestored?: boolean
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
  const items = [
    ...changed,
    ...old.filter(({ id }) => !changed.some((item) => item.id === id)),
    ...furtherItems,
  ]
  const isAvailable = await serviceVudadCloudSync.isCloudSyncIsAvailable()
  // Nobody was ever told of these deletions, so nothing of what is gone has to stay here.
  const isUntold = (item: DBCloudSyncItem) => item.isDeleted && !item.serverUploaded
  // A restored record gets its item, one without a time, when the sync begins.
  const isForgotten = (item: DBCloudSyncItem) => !isAvailable && (isRestored || isUntold(item))
  await localDb.addAndUpdateSyncItems({ items: items.filter((item) => !isForgotten(item)), fn: write })
  const keys = items.filter(isForgotten).map(({ id }) => id)
  if (keys.length > 0) await localDb.removeCloudSyncPoolItems({ keys })
}
