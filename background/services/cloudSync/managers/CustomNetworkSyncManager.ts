import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { CustomNetwork } = EVudadCloudSyncDataType

export class CustomNetworkSyncManager extends ListSyncManager<typeof CustomNetwork, ServerNetwork> {
  readonly dataType = CustomNetwork

  protected buildSyncTargetByPayload = (customNetwork: ServerNetwork) =>
    ({ dataType: CustomNetwork, customNetwork }) as const

  protected readRecords() {
    return this.backgroundApi.serviceCustomRpc.getAllCustomNetworks()
  }

  protected async changeList({ saved, removed }: ListChange<typeof CustomNetwork>): Promise<boolean> {
    const { serviceCustomRpc } = this.backgroundApi
    const here = { skipSaveLocalSyncItem: true }
    // One after the other: they are written into one record.
    for (const { id: networkId } of removed) {
      // Whether its node goes, too, that one's own item says: the server may have taken the network over.
      await serviceCustomRpc.deleteCustomNetwork({ ...here, networkId, replaceByServerNetwork: true })
    }
    for (const networkInfo of saved) await serviceCustomRpc.saveCustomNetwork({ ...here, networkInfo })
    return true
  }
}
