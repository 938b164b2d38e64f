/*
 * Stores networks in one record with the network id as key, read as a whole list or singly. Writes
 * build a new record from the current one, so other networks are carried over.
 */
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** By network id: the networks that the user added by the address of a node. */
export class SimpleDbEntityCustomNetwork extends SimpleDbEntityBase<Record<string, ServerNetwork>> {
  readonly entityName = simpleDbEntityNames.customNetwork
  override readonly enableCache = true

  async getAllCustomNetworks(): Promise<ServerNetwork[]> {
    return Object.values((await this.getRawData()) ?? {})
  }

  async getCustomNetwork({ networkId }: { networkId: string }): Promise<ServerNetwork | undefined> {
    return (await this.getRawData())?.[networkId]
  }

  async upsertCustomNetwork({ networkInfo }: { networkInfo: ServerNetwork }): Promise<void> {
    // A network with a known id is replaced whole; its old fields aren't merged in.
    await this.setRawData((current) => ({ ...current, [networkInfo.id]: networkInfo }))
  }

  async deleteCustomNetwork({ networkId }: { networkId: string }): Promise<void> {
    await this.setRawData((current) => {
      // Taking the id out by destructuring leaves the current record untouched. An unknown id or
      // an empty store does no harm.
      const { [networkId]: _, ...others } = current ?? {}
      return others
    })
  }
}
