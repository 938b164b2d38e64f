import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { CloudSyncCredential } from '../../../dbs/local/syncItems/RecordSyncManager'

type Application = {
  backgroundApi: BackgroundApi
  items: DBCloudSyncItem[]
  syncCredential: CloudSyncCredential | undefined
  /** Also what was applied before. */
  forceSync?: boolean
}

/** Gives the records that are here the names and contents of their items. */
export async function syncToSceneWithLocalSyncItems({
  backgroundApi: { serviceVudadCloudSync },
  items,
  ...options
}: Application): Promise<void> {
  for (const manager of Object.values(serviceVudadCloudSync.syncManagers)) {
    const own = items.filter(({ dataType }) => dataType === manager.dataType)
    // One after the other: accounts come after their wallets.
    if (own.length > 0) await manager.syncToScene({ ...options, items: own })
  }
}

/** What can't be applied yet, such as the name of a wallet that isn't here, is tried again with each sync. */
export async function syncToSceneByAllPendingItems({
  backgroundApi,
  syncCredential,
}: Pick<Application, 'backgroundApi' | 'syncCredential'>): Promise<void> {
  const { localDb } = backgroundApi
  const items = (await localDb.getAllSyncItems()).syncItems.filter(
    ({ localSceneUpdated }) => !localSceneUpdated,
  )
  if (items.length === 0) return
  await syncToSceneWithLocalSyncItems({ backgroundApi, items, syncCredential })
  const ids = items.map(({ id }) => id)
  const { records } = await localDb.getRecordsByIds({ name: 'CloudSyncItem', ids })
  // A deletion that another device has sealed stays: whoever has the login alone could else send the entry again.
  const keys = records.flatMap((item) =>
    item?.isDeleted && item.localSceneUpdated && !item.serverUploaded ? item.id : [],
  )
  await localDb.removeCloudSyncPoolItems({ keys })
}
