import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
import type { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import { txRemoveRecords } from '../../../dbs/local/storage/writeRecords'
import type { ExistingSyncItemsInfo, RecordSyncManager } from '../../../dbs/local/syncItems/RecordSyncManager'
import type { SyncPayload, SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { canSyncWithoutServer } from '../../account/metadata/canSyncWithoutServer'
import { buildSyncItem, getRawKey, rawKeyToHashKey } from '../items/buildSyncItem'
import { readSyncPayload } from '../items/readSyncPayload'
import { CloudSyncManagerBase } from './CloudSyncManagerBase'
import type { SyncedChange } from './CloudSyncManagerBase'

/** A record, and what another device says of it. */
export type Naming<DataType extends Type, Stored> = { dbRecord: Stored; payload: SyncPayload<DataType> }

/** For wallets and accounts: nothing but their names travels, to wherever they are, too. */
export abstract class NamedRecordSyncManager<
  DataType extends Type.Wallet | Type.IndexedAccount | Type.Account,
  Stored,
>
  extends CloudSyncManagerBase<DataType, Stored>
  implements RecordSyncManager<Stored, SyncTarget<DataType>>
{
  protected abstract isNamed(naming: Naming<DataType, Stored>): boolean

  /** Here alone, and without an event. */
  protected abstract rename(naming: Naming<DataType, Stored>): Promise<unknown>

  /** Whoever may not share a name gets another one. */
  protected async tellApart(namings: Naming<DataType, Stored>[]): Promise<Naming<DataType, Stored>[]> {
    return namings
  }

  protected async writeToScene(changes: SyncedChange<DataType>[]): Promise<SyncedChange<DataType>[]> {
    const byRawKey = new Map<string, Stored[]>()
    const keyed = (await this.readRecords()).map(async (dbRecord) => {
      const target = await this.buildSyncTargetByDBQuery({ dbRecord })
      return { dbRecord, rawKey: target && getRawKey(target) }
    })
    for (const { dbRecord, rawKey } of await Promise.all(keyed)) {
      if (rawKey) byRawKey.set(rawKey, [...(byRawKey.get(rawKey) ?? []), dbRecord])
    }
    const found = changes.filter(({ item }) => byRawKey.has(item.rawKey))
    const given = found.flatMap(({ item, payload }) =>
      (byRawKey.get(item.rawKey) ?? []).map((dbRecord) => ({ dbRecord, payload })),
    )
    const named = await this.tellApart(given.filter(({ payload }) => payload.name))
    const namings = named.filter((naming) => !this.isNamed(naming))
    for (const naming of namings) await this.rename(naming)
    if (namings.length > 0) appEventBus.emit(EAppEventBusNames.AccountUpdate)
    return found
  }

  /**
   * Names that come with transferred wallets and backups, for records that nobody has named here. They may be years old:
   * better than a default, but whatever a device of the member says is newer.
   */
  async offerNames(dbRecords: Stored[]): Promise<void> {
    const built = await Promise.all(dbRecords.map((dbRecord) => this.buildInitItem(dbRecord)))
    const items = built.flatMap((item) => (item ? { ...item, localSceneUpdated: false } : []))
    if (items.length === 0) return
    await this.backgroundApi.localDb.addAndUpdateSyncItems({ items, skipUploadToServer: true })
    await this.syncToScene({ items, syncCredential: undefined, forceSync: true })
    this.askForNames({ localItems: items }).catch(() => undefined)
  }

  buildExistingSyncItemsInfo: RecordSyncManager<Stored, unknown>['buildExistingSyncItemsInfo'] = async ({
    tx,
    targets,
    useCreateGenesisTime: checkIsDefault,
    onExistingSyncItemsInfo,
  }) => {
    const { localDb, serviceVudadCloudSync } = this.backgroundApi
    const db = tx ?? (await localDb.ready)
    const isAvailable = await serviceVudadCloudSync.isCloudSyncIsAvailable()
    const now = await this.timeNow()
    const existingSyncItemsInfo: ExistingSyncItemsInfo = {}
    const existingSyncItems: DBCloudSyncItem[] = []
    const newSyncItems: DBCloudSyncItem[] = []
    for (const target of targets) {
      const { dataType, targetId } = target
      const rawKey = getRawKey(target)
      const syncItem = rawKey && db.get({ store: 'CloudSyncItem', id: await rawKeyToHashKey(rawKey) })
      const isDefault = await checkIsDefault?.({ target })
      const isUsable =
        (isAvailable || canSyncWithoutServer(dataType)) &&
        // No default comes back in place of a chosen name.
        (isDefault || (syncItem && syncItem.dataTime !== VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME))
      const syncPayload =
        syncItem && isUsable ? readSyncPayload({ dataType, rawData: syncItem.rawData }) : undefined
      if (syncItem && syncPayload) {
        existingSyncItemsInfo[targetId] = { syncPayload, syncItem, target }
        existingSyncItems.push(syncItem)
        continue
      }
      // While nobody syncs, a default is worth no item: it gets one when the sync begins.
      if (isDefault && !isAvailable && !syncItem) continue
      const dataTime = isDefault ? VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME : now
      const item = await buildSyncItem({ target, dataTime })
      if (item) newSyncItems.push(item)
    }
    await onExistingSyncItemsInfo(existingSyncItemsInfo)
    return { existingSyncItemsInfo, existingSyncItems, newSyncItems }
  }

  txWithSyncFlowOfDBRecordCreating: RecordSyncManager<Stored, unknown>['txWithSyncFlowOfDBRecordCreating'] =
    async ({ tx, runDbTxFn, newSyncItems, existingSyncItems, skipServerSyncFlow = false }) => {
      const { localDb } = this.backgroundApi
      // What is left there was about an earlier record, and would win.
      const ids = newSyncItems.map(({ id }) => id)
      txRemoveRecords({ tx, name: 'CloudSyncItem', ids, ignoreNotFound: true })
      await localDb.txAddAndUpdateSyncItems({ tx, items: newSyncItems, skipUploadToServer: true })
      const result = await runDbTxFn({ tx })
      const localItems = [...newSyncItems, ...existingSyncItems]
      if (!skipServerSyncFlow && localItems.length > 0) {
        // Another device may have named them. The sync tries again by itself.
        this.askForNames({ localItems }).catch(() => undefined)
      }
      return result
    }

  private async askForNames({ localItems }: { localItems: DBCloudSyncItem[] }): Promise<void> {
    const { localDb, serviceVudadCloudSync } = this.backgroundApi
    await localDb.whenWritten()
    await serviceVudadCloudSync.startServerSyncFlowForItems({ localItems })
  }
}
