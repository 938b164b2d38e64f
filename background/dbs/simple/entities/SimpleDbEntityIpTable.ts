import type { IpTableState } from '@shared/ipTable/IpTableConfig'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Addresses of our servers, for networks that answer wrongly for their names. */
export class SimpleDbEntityIpTable extends SimpleDbEntityBase<IpTableState> {
  readonly entityName = simpleDbEntityNames.ipTable
  override readonly enableCache = true

  async getConfig(): Promise<IpTableState | null> {
    return (await this.getRawData()) ?? null
  }
}
