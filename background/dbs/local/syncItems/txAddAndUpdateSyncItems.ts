/*
 * Writes sync items inside the caller's transaction: new ones are added, then every id is merged
 * through updateCloudSyncPoolItemFn. The upload is started but not awaited, because the database's
 * apiUploadItems first waits for writes under way, and this transaction is one of them.
 */
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { txAddRecords, txUpdateRecords } from '../storage/writeRecords'
import type { DatabaseCloudSync } from './RecordSyncManager'
import { updateCloudSyncPoolItemFn } from './updateCloudSyncPoolItemFn'

export async function txAddAndUpdateSyncItems({
  tx,
  cloudSync,
  items,
  skipUpdate = false,
  skipUploadToServer = false,
}: {
  tx: LocalDbTransaction
  cloudSync: Pick<DatabaseCloudSync, 'apiUploadItems'>
  items: DBCloudSyncItem[]
  /** Leaves items alone that are stored already. */
  skipUpdate?: boolean
  skipUploadToServer?: boolean
}): Promise<void> {
  if (items.length === 0) return
  txAddRecords({ tx, name: 'CloudSyncItem', records: items, skipIfExists: true })
  if (!skipUpdate) {
    // If an id occurs twice, the last item is the one merged, and the id is updated once.
    const updates = new Map(items.map((item) => [item.id, item]))
    await txUpdateRecords({
      tx,
      name: 'CloudSyncItem',
      ids: [...updates.keys()],
      updater: (item) => updateCloudSyncPoolItemFn({ item, updateItem: updates.get(item.id) ?? item }),
    })
  }
  // The sync tries again by itself, so a failure is no concern of whoever writes here.
  if (!skipUploadToServer) cloudSync.apiUploadItems({ localItems: items }).catch(() => undefined)
}
