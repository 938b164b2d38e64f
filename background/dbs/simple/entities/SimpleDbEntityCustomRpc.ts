/*
 * Stores at most one node for each network, keyed by network id, along with whether it is switched
 * on. Adding a node and switching it both maintain updatedAt, the time of the last change.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** The user's own node for a network. */
export type CustomRpcInfo = {
  networkId: string
  rpc: string
  enabled: boolean
  /** The network itself is the user's own, too. */
  isCustomNetwork: boolean
  /** Milliseconds; missing on nodes that come with the app. */
  updatedAt?: number
}

/** By network id. */
export class SimpleDbEntityCustomRpc extends SimpleDbEntityBase<Record<string, CustomRpcInfo>> {
  readonly entityName = simpleDbEntityNames.customRpc
  override readonly enableCache = true

  async getAllCustomRpc(): Promise<CustomRpcInfo[]> {
    return Object.values((await this.getRawData()) ?? {})
  }

  async getCustomRpcForNetwork(networkId: string): Promise<CustomRpcInfo | undefined> {
    return (await this.getRawData())?.[networkId]
  }

  async addCustomRpc({ rpcInfo }: { rpcInfo: CustomRpcInfo }): Promise<void> {
    // A time that comes with the node is kept, so an entry can be stored with its original time;
    // otherwise it counts as changed now.
    const updatedAt = rpcInfo.updatedAt ?? Date.now()
    // A second node for the same network takes the place of the first.
    await this.setRawData((current) => ({ ...current, [rpcInfo.networkId]: { ...rpcInfo, updatedAt } }))
  }

  async updateCustomRpcEnabledStatus({
    networkId,
    enabled,
  }: {
    networkId: string
    enabled: boolean
  }): Promise<void> {
    await this.setRawData((current) => {
      const rpcInfo = current?.[networkId]
      // Without a node for the network the result is undefined, so switching never creates an
      // entry that has no rpc.
      return rpcInfo && { ...current, [networkId]: { ...rpcInfo, enabled, updatedAt: Date.now() } }
    })
  }

  async deleteCustomRpc(networkId: string): Promise<void> {
    await this.setRawData((current) => {
      const { [networkId]: _, ...others } = current ?? {}
      return others
    })
  }
}
