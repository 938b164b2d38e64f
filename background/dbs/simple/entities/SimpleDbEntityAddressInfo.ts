/*
 * Keeps one record for each pair of network and address in a single map, which is read whole and
 * then looked up by key.
 */
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type AddressInfo = Record<string, unknown>

/**
 * Whoever calls `updateAddressesInfo` has to use keys of this form, such as `n_a` for network `n`
 * and address `a`, or `getAddressInfo` won't find the entry.
 */
const buildKey = ({ networkId, address }: { networkId: string; address: string }) => `${networkId}_${address}`

/** What the server said of addresses in the history. */
export class SimpleDbEntityAddressInfo extends SimpleDbEntityBase<{ data: Record<string, AddressInfo> }> {
  readonly entityName = simpleDbEntityNames.addressInfo

  /** Without `merge` the given entries replace all others. */
  async updateAddressesInfo({
    data,
    merge,
  }: {
    data: Record<string, AddressInfo>
    merge?: boolean
  }): Promise<void> {
    // Merging goes by whole entries: a new record for a known key replaces the old one, and their
    // fields aren't combined.
    await this.setRawData(
      merge ? (current) => ({ ...current, data: { ...current?.data, ...data } }) : { data },
    )
  }

  async getAddressesInfo(): Promise<Record<string, AddressInfo>> {
    return (await this.getRawData())?.data ?? {}
  }

  async getAddressInfo(address: { networkId: string; address: string }): Promise<AddressInfo | undefined> {
    return (await this.getAddressesInfo())[buildKey(address)]
  }

  async clearAddressesInfo(): Promise<void> {
    await this.setRawData({ data: {} })
  }
}
