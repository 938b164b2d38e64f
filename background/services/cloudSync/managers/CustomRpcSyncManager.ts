/*
 * Syncs the nodes that the user set for networks. Records are read from the simple database, but
 * changes go through `serviceCustomRpc`, and listeners hear of them once at the end.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { CustomRpcInfo } from '../../../dbs/simple/entities/SimpleDbEntityCustomRpc'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { CustomRpc } = EVudadCloudSyncDataType

export class CustomRpcSyncManager extends ListSyncManager<typeof CustomRpc, CustomRpcInfo> {
  readonly dataType = CustomRpc

  protected buildSyncTargetByPayload = (customRpc: CustomRpcInfo) =>
    ({ dataType: CustomRpc, customRpc }) as const

  protected readRecords() {
    return this.backgroundApi.simpleDb.customRpc.getAllCustomRpc()
  }

  protected async changeList({ saved, removed }: ListChange<typeof CustomRpc>): Promise<boolean> {
    const { serviceCustomRpc } = this.backgroundApi
    // Keeps what came from another device from being saved as a new change of this one, which
    // would be sent out again.
    const here = { skipSaveLocalSyncItem: true }
    // One after the other: they are written into one record.
    for (const customRpc of removed) await serviceCustomRpc.deleteCustomRpc({ ...here, customRpc })
    for (const customRpc of saved) await serviceCustomRpc.addCustomRpc({ ...here, customRpc })
    // With a node, a network may be offered that wasn't.
    appEventBus.emit(EAppEventBusNames.AddedCustomNetwork, undefined)
    // A rejected call above skips this and the event. Then the whole batch comes again, with the
    // nodes that were already written.
    return true
  }
}
