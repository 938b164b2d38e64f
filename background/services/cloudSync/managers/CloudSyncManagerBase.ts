import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { CloudSyncCredential } from '../../../dbs/local/syncItems/RecordSyncManager'
import type { SyncPayload, SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { buildSyncItem, getRawKey, rawKeyToHashKey } from '../items/buildSyncItem'
import { readSyncPayload } from '../items/readSyncPayload'
import { syncTypes } from '../items/syncTypes'
import { mapInParts } from '../mapInParts'

/** What another device says of a record. */
export type SyncedChange<DataType extends EVudadCloudSyncDataType> = {
  item: DBCloudSyncItem
  payload: SyncPayload<DataType>
}

type Query<Stored> = { dbRecord: Stored }
export type ItemQuery<Stored> = Query<Stored> & { dataTime: number; isDeleted: boolean }

/** Stands between the records of one kind and their items. */
export abstract class CloudSyncManagerBase<DataType extends EVudadCloudSyncDataType, Stored> {
  abstract readonly dataType: DataType
  protected readonly backgroundApi: BackgroundApi
  private readonly mutex = new Semaphore()

  constructor({ backgroundApi }: { backgroundApi: BackgroundApi }) {
    this.backgroundApi = backgroundApi
  }

  /** Nothing for a record that lacks its surroundings. */
  abstract buildSyncTargetByDBQuery(args: Query<Stored>): Promise<SyncTarget<DataType> | undefined>

  /** Every record that may have an item. */
  protected abstract readRecords(): Promise<readonly Stored[]>

  /**
   * Brings the app's data up to date without telling other devices of it. Gives those changes that are done: the others
   * wait for something, such as a wallet or the password, and come again.
   */
  protected abstract writeToScene(changes: SyncedChange<DataType>[]): Promise<SyncedChange<DataType>[]>

  /** Whether the record says only what every new one says. */
  protected isDefault(_record: Stored): boolean {
    return false
  }

  /** Under which its item may lie. */
  protected getRawKeys(target: SyncTarget<DataType>): (string | undefined)[] {
    return [getRawKey(target)]
  }

  timeNow(): Promise<number> {
    return this.backgroundApi.serviceVudadCloudSync.timeNow()
  }

  async buildSyncKeyAndPayload({ target }: { target: SyncTarget<DataType> }) {
    const rawKey = getRawKey(target)
    if (!rawKey) return {}
    const { dataType } = target
    return {
      key: await rawKeyToHashKey(rawKey),
      rawKey,
      dataType,
      payload: syncTypes[dataType].describe(target),
    }
  }

  async buildSyncItemByDBQuery({
    dbRecord,
    ...change
  }: ItemQuery<Stored>): Promise<DBCloudSyncItem | undefined> {
    const db = await this.backgroundApi.localDb.ready
    const target = await this.buildSyncTargetByDBQuery({ dbRecord })
    const findReplaced = (id: string) => db.get({ store: 'CloudSyncItem', id })
    return target && buildSyncItem({ ...change, target, findReplaced })
  }

  /** Of a record whose content was chosen at some earlier time. No default may replace that, whenever it was. */
  protected async buildInitItem(dbRecord: Stored): Promise<DBCloudSyncItem | undefined> {
    const target = await this.buildSyncTargetByDBQuery({ dbRecord })
    const dataTime = this.isDefault(dbRecord) ? VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME : undefined
    return target && buildSyncItem({ target, dataTime })
  }

  /** For records from before there were any. */
  async buildInitItems(): Promise<DBCloudSyncItem[]> {
    const db = await this.backgroundApi.localDb.ready
    const built = await mapInParts(await this.readRecords(), (dbRecord) => this.buildInitItem(dbRecord))
    const items = new Map<string, DBCloudSyncItem>()
    for (const item of built) {
      if (!item || db.get({ store: 'CloudSyncItem', id: item.id })) continue
      // Two wallets of one phrase share their items.
      if (!item.dataTime || !items.has(item.id)) items.set(item.id, item)
    }
    return [...items.values()]
  }

  /** After records were cleared on this device alone: what no other device has leaves no copy here. */
  async forgetClearedRecords(): Promise<void> {
    await this.forgetWithoutRecord(({ serverUploaded }) => !serverUploaded)
  }

  protected async forgetWithoutRecord(isMeant: (item: DBCloudSyncItem) => boolean): Promise<void> {
    const { localDb } = this.backgroundApi
    const targets = await Promise.all(
      (await this.readRecords()).map((dbRecord) => this.buildSyncTargetByDBQuery({ dbRecord })),
    )
    const rawKeys = new Set(targets.flatMap((target) => target && this.getRawKeys(target)))
    const { syncItems } = await localDb.getAllSyncItems()
    const forgotten = syncItems.filter(
      (item) => item.dataType === this.dataType && isMeant(item) && !rawKeys.has(item.rawKey),
    )
    await localDb.removeCloudSyncPoolItems({ keys: forgotten.map(({ id }) => id) })
  }

  /** Gives the app's data what came from other devices. Never rejects: what is left comes again with the next sync. */
  async syncToScene({
    items,
    syncCredential,
    forceSync = false,
  }: {
    items: Pick<DBCloudSyncItem, 'id' | 'dataType'>[]
    syncCredential: CloudSyncCredential | undefined
    /** Also what was applied before. */
    forceSync?: boolean
  }): Promise<void> {
    if (!syncCredential && !forceSync) return
    const ids = items.filter(({ dataType }) => dataType === this.dataType).map(({ id }) => id)
    await this.mutex.runExclusive(() =>
      runAndLogFailure('What came from other devices could not be applied', () =>
        this.applyItems({ ids, forceSync }),
      ),
    )
  }

  private async applyItems({ ids, forceSync }: { ids: string[]; forceSync: boolean }): Promise<void> {
    const { localDb } = this.backgroundApi
    const db = await localDb.ready
    const changes = ids.flatMap((id) => {
      const item = db.get({ store: 'CloudSyncItem', id })
      if (!item || (item.localSceneUpdated && !forceSync)) return []
      const payload = readSyncPayload({ dataType: this.dataType, rawData: item.rawData })
      return payload ? [{ item, payload }] : []
    })
    if (changes.length === 0) return

    const applied = new Map((await this.writeToScene(changes)).map(({ item }) => [item.id, item]))
    const isNoted = (item: DBCloudSyncItem) =>
      item.localSceneUpdated && db.get({ store: 'CloudSyncItem', id: item.id }) === item
    const overtaken: string[] = []
    await localDb.updateSyncItem({
      ids: [...applied.values()].filter((item) => !isNoted(item)).map(({ id }) => id),
      updater: (item) => {
        const { rawData, isDeleted } = applied.get(item.id) ?? item
        item.localSceneUpdated = item.rawData === rawData && item.isDeleted === isDeleted
        if (!item.localSceneUpdated) overtaken.push(item.id)
        return item
      },
    })
    // The user's own change came in between, and may have been written over.
    if (overtaken.length > 0) await this.applyItems({ ids: overtaken, forceSync })
  }
}
