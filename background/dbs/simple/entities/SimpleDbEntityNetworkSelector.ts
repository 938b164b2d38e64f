/*
 * Keeps the ids of the pinned networks, in the order given.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export class SimpleDbEntityNetworkSelector extends SimpleDbEntityBase<{ pinnedNetworkIds?: string[] }> {
  readonly entityName = simpleDbEntityNames.networkSelector

  async setPinnedNetworkIds({ networkIds }: { networkIds: string[] }): Promise<void> {
    // Replaces the whole list. An empty one is kept as such and reads back as [], not as
    // undefined.
    await this.setRawData((current) => ({ ...current, pinnedNetworkIds: networkIds }))
  }

  /** Nothing until the user has pinned some. */
  async getPinnedNetworkIds(): Promise<string[] | undefined> {
    return (await this.getRawData())?.pinnedNetworkIds
  }
}
