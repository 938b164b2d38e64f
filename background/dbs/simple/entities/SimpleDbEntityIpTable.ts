import { DEFAULT_IP_TABLE_CONFIG } from '@shared/ipTable/DEFAULT_IP_TABLE_CONFIG'
import type { IpTableState } from '@shared/ipTable/IpTableConfig'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Addresses of our servers, for networks that answer wrongly for their names. */
export class SimpleDbEntityIpTable extends SimpleDbEntityBase<IpTableState> {
  readonly entityName = simpleDbEntityNames.ipTable
  override readonly enableCache = true

  /** The table that comes with the app serves until a newer one is stored. */
  async getConfig(): Promise<IpTableState> {
    return (await this.getRawData()) ?? { config: DEFAULT_IP_TABLE_CONFIG }
  }

  /** The table and what is stored beside it change in one step: a speed test and a newer table may end at once. */
  async changeState(change: (state: IpTableState) => IpTableState): Promise<void> {
    await this.setRawData((current) => change(current ?? { config: DEFAULT_IP_TABLE_CONFIG }))
  }
}
