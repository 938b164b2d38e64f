import type { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { SyncPayload, SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { CloudSyncManagerBase } from './CloudSyncManagerBase'
import type { SyncedChange } from './CloudSyncManagerBase'

export type ListChange<DataType extends EVudadCloudSyncDataType> = {
  saved: SyncPayload<DataType>[]
  removed: SyncPayload<DataType>[]
}

/** For lists that are the same on all devices: whole entries travel, and deletions. */
export abstract class ListSyncManager<
  DataType extends EVudadCloudSyncDataType,
  Stored extends SyncPayload<DataType>,
> extends CloudSyncManagerBase<DataType, Stored> {
  protected abstract buildSyncTargetByPayload(payload: SyncPayload<DataType>): SyncTarget<DataType>

  /** Here alone. False while that can't be done. */
  protected abstract changeList(change: ListChange<DataType>): Promise<boolean>

  /** Only what the server has, and nobody has deleted. */
  async forgetLostEntries(): Promise<void> {
    await this.forgetWithoutRecord(({ serverUploaded, isDeleted }) => serverUploaded && !isDeleted)
  }

  async buildSyncTargetByDBQuery({ dbRecord }: { dbRecord: Stored }): Promise<SyncTarget<DataType>> {
    return this.buildSyncTargetByPayload(dbRecord)
  }

  protected async writeToScene(changes: SyncedChange<DataType>[]): Promise<SyncedChange<DataType>[]> {
    // Under another entry's key, nobody's deletion would ever reach it.
    const known = changes.filter(({ item, payload }) =>
      this.getRawKeys(this.buildSyncTargetByPayload(payload)).includes(item.rawKey),
    )
    const choose = (isDeleted: boolean) =>
      known.filter(({ item }) => item.isDeleted === isDeleted).map(({ payload }) => payload)
    const isDone = await this.changeList({ saved: choose(false), removed: choose(true) })
    return isDone ? known : []
  }
}
