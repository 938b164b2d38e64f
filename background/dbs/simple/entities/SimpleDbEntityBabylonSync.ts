/*
 * Holds a plain list of stakes to track: items are appended as they come and taken out by
 * transaction id.
 */
import type { BabylonTrackingItem } from '@shared/types/earn'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbListEntity } from '../SimpleDbListEntity'

/** Bitcoin stakes that the server doesn't know yet. */
export class SimpleDbEntityBabylonSync extends SimpleDbListEntity<BabylonTrackingItem> {
  readonly entityName = simpleDbEntityNames.babylonSync

  async getTrackingList(): Promise<BabylonTrackingItem[]> {
    return (await this.getRawData()) ?? []
  }

  async addTrackingItem(item: BabylonTrackingItem): Promise<void> {
    await this.setRawData((items = []) => [...items, item])
  }

  async removeTrackingItem({ txIds }: { txIds: string[] }): Promise<void> {
    // Each item whose txId is in the list goes, repeated ones included; ids that match nothing
    // change nothing.
    await this.setRawData((items = []) => items.filter(({ txId }) => !txIds.includes(txId)))
  }
}
