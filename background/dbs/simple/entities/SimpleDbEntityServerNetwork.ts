import type { ServerNetwork } from '@shared/types/serverNetwork'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type ServerNetworks = { networks: ServerNetwork[]; lastFetchTime?: number }

/** The networks that the wallet server lists beside the preset ones. */
export class SimpleDbEntityServerNetwork extends SimpleDbEntityBase<ServerNetworks> {
  readonly entityName = simpleDbEntityNames.serverNetwork
  override readonly enableCache = true

  async getAllServerNetworks(): Promise<ServerNetworks> {
    return (await this.getRawData()) ?? { networks: [] }
  }

  /** The server sends its whole list, so this one replaces the old. */
  async upsertServerNetworks({ networkInfos }: { networkInfos: ServerNetwork[] }): Promise<void> {
    await this.setRawData({ networks: networkInfos, lastFetchTime: Date.now() })
  }
}
