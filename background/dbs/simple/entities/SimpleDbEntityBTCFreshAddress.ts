/*
 * Keeps one record of fresh and change addresses for each Bitcoin account, filed under the key
 * from getBTCFreshAddressKey. Records are written whole by updateBTCFreshAddresses, and
 * markDerived then changes single entries in them. The lookups go through the same flattened list,
 * either from an account to its paths or from an address back to its account.
 */
import { getBTCFreshAddressKey } from '@shared/accounts/accountKeys'
import type { BtcFreshAddress, BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Account = Parameters<typeof getBTCFreshAddressKey>[0]

/**
 * The order is fresh used, fresh unused, change used, change unused. It decides which entry
 * findAddress meets first.
 */
const listAddresses = ({ fresh, change }: BtcFreshAddressRecord) =>
  [fresh, change].flatMap((lists) => [...(lists?.used ?? []), ...(lists?.unused ?? [])])

const hasAddress = (item: BtcFreshAddress, address: string) =>
  item.name === address || item.address === address

/** The addresses of Bitcoin accounts that take a new one for each payment. */
export class SimpleDbEntityBTCFreshAddress extends SimpleDbEntityBase<{
  data?: Record<string, BtcFreshAddressRecord>
}> {
  readonly entityName = simpleDbEntityNames.btcFreshAddress

  async getBTCFreshAddresses(account: Account): Promise<BtcFreshAddressRecord | undefined> {
    return (await this.getRawData())?.data?.[getBTCFreshAddressKey(account)]
  }

  async updateBTCFreshAddresses({
    value,
    ...account
  }: Account & { value: BtcFreshAddressRecord }): Promise<void> {
    // The account's record is replaced, not merged, so what markDerived set earlier stays only if
    // the new value carries it.
    await this.setRawData((current) => ({
      data: { ...current?.data, [getBTCFreshAddressKey(account)]: value },
    }))
  }

  /** The app has derived an address itself. The lists may have been renewed meanwhile: only this entry changes. */
  async markDerived({
    item: { name, path },
    address,
    ...account
  }: Account & { item: BtcFreshAddress; address: string }): Promise<void> {
    const key = getBTCFreshAddressKey(account)
    // Path and name must both match. If a renewed list has another name at this path, the derived
    // address isn't attached to it.
    const mark = (item: BtcFreshAddress) =>
      item.path === path && item.name === name ? { ...item, address, isDerivedByApp: true } : item
    const markAll = ({ used, unused }: BtcFreshAddressRecord['fresh']) => ({
      used: used.map(mark),
      unused: unused.map(mark),
    })
    await this.setRawData((current) => {
      const record = current?.data?.[key]
      // Without a record there is no entry to mark, and none is made up.
      if (!record) return undefined
      const marked = { ...record, fresh: markAll(record.fresh), change: markAll(record.change) }
      return { data: { ...current.data, [key]: marked } }
    })
  }

  async removeAccounts(accounts: Account[]): Promise<void> {
    await this.setRawData((current) => {
      const data = { ...current?.data }
      for (const account of accounts) delete data[getBTCFreshAddressKey(account)]
      // When nothing was stored, this passes on undefined rather than an empty record.
      return current && { data }
    })
  }

  /** Paths by address. */
  async getBTCFreshAddressMap(account: Account): Promise<Record<string, { path: string; relPath: string }>> {
    const record = await this.getBTCFreshAddresses(account)
    // An entry with its own address is listed twice, under its name and under that address, with
    // the same paths. Without one, address falls back to name and the two equal keys become one.
    return Object.fromEntries(
      (record ? listAddresses(record) : []).flatMap(({ name, address = name, path, relPath }) =>
        [name, address].map((known) => [known, { path, relPath }]),
      ),
    )
  }

  /** Where an address stands by the words of whoever made the lists. Used ones are listed unchecked. */
  async findAddress({
    address,
    networkId,
  }: {
    address: string
    networkId: string
  }): Promise<{ xpubSegwit: string; path: string } | undefined> {
    // A key built without an xpub serves as the prefix of the network's keys. This needs the xpub
    // to be the last part of a key, because the slice below takes all that follows the prefix as
    // the xpub.
    const ofNetwork = getBTCFreshAddressKey({ networkId, xpubSegwit: '' })
    for (const [key, record] of Object.entries((await this.getRawData())?.data ?? {})) {
      if (!key.startsWith(ofNetwork)) continue
      const item = listAddresses(record).find((listed) => hasAddress(listed, address))
      if (item) return { xpubSegwit: key.slice(ofNetwork.length), path: item.path }
    }
    return undefined
  }
}
