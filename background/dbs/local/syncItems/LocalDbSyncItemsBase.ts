import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import { LocalDbContextBase } from '../context/LocalDbContextBase'
import { txRemoveRecords, txUpdateRecords } from '../storage/writeRecords'
import type { DatabaseCloudSync } from './RecordSyncManager'
import { txAddAndUpdateSyncItems } from './txAddAndUpdateSyncItems'

type WriteOptions = { skipUpdate?: boolean; skipUploadToServer?: boolean }

/** The items that travel through the cloud sync beside the records they describe. */
export class LocalDbSyncItemsBase extends LocalDbContextBase {
  protected get cloudSync(): DatabaseCloudSync {
    const { serviceVudadCloudSync } = this.backgroundApi
    return {
      syncManagers: serviceVudadCloudSync.syncManagers,
      apiUploadItems: async (args) => {
        await this.whenWritten()
        await serviceVudadCloudSync.apiUploadItems(args)
      },
    }
  }

  /** After the writes that are under way. What tells other devices earlier also tells them of a write that fails. */
  async whenWritten(): Promise<void> {
    const db = await this.ready
    await db.write(() => undefined)
  }

  /** Milliseconds since 1970. */
  timeNow(): number {
    return Date.now()
  }

  txAddAndUpdateSyncItems = (args: Omit<Parameters<typeof txAddAndUpdateSyncItems>[0], 'cloudSync'>) =>
    txAddAndUpdateSyncItems({ ...args, cloudSync: this.cloudSync })

  /** The function runs in the items' own transaction; it fails or succeeds with them. */
  async addAndUpdateSyncItems({
    items,
    fn,
    ...options
  }: WriteOptions & { items: DBCloudSyncItem[]; fn?: () => Promise<void> | void }): Promise<void> {
    if (items.length === 0) {
      await fn?.()
      return
    }
    const db = await this.ready
    await db.write(async (tx) => {
      await this.txAddAndUpdateSyncItems({ ...options, tx, items })
      await fn?.()
    })
  }

  async getAllSyncItems(): Promise<{ syncItems: DBCloudSyncItem[] }> {
    const { records } = await this.getAllRecords({ name: 'CloudSyncItem' })
    return { syncItems: records }
  }

  async getSyncItemSafe({ id }: { id: string }): Promise<DBCloudSyncItem | undefined> {
    const { records } = await this.getRecordsByIds({ name: 'CloudSyncItem', ids: [id] })
    return records[0] ?? undefined
  }

  /** Some may have been removed with their records meanwhile. */
  async updateSyncItem({
    ids,
    updater,
  }: {
    ids: string[]
    updater: (item: DBCloudSyncItem) => DBCloudSyncItem | Promise<DBCloudSyncItem>
  }): Promise<void> {
    const db = await this.ready
    await db.write((tx) => txUpdateRecords({ tx, name: 'CloudSyncItem', ids, updater, ignoreNotFound: true }))
  }

  async removeCloudSyncPoolItems({ keys }: { keys: string[] }): Promise<void> {
    const db = await this.ready
    await db.write((tx) => txRemoveRecords({ tx, name: 'CloudSyncItem', ids: keys, ignoreNotFound: true }))
  }

  async clearAllSyncItems(): Promise<void> {
    await this.clearRecords({ name: 'CloudSyncItem' })
  }
}
