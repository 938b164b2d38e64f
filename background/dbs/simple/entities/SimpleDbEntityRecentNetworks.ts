/*
 * Remembers the networks used last, up to keptNetworks of them.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

const keptNetworks = 8

/** Newest first. */
export class SimpleDbEntityRecentNetworks extends SimpleDbEntityBase<{ networkIds: string[] }> {
  readonly entityName = simpleDbEntityNames.recentNetworks

  async getRecentNetworks(): Promise<string[]> {
    return (await this.getRawData())?.networkIds ?? []
  }

  async updateRecentNetwork({ networkId }: { networkId: string }): Promise<void> {
    await this.setRawData((current) => {
      // A Set keeps the first of equal ids, so a known network moves to the front: c added to [a,
      // b, c] gives [c, a, b].
      const networkIds = [...new Set([networkId, ...(current?.networkIds ?? [])])]
      return { networkIds: networkIds.slice(0, keptNetworks) }
    })
  }
}
