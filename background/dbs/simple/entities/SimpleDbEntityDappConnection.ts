/*
 * Stores connections by storage type and origin, with each account of a site in a numbered slot.
 * The connectionMap, from slot number to account, is what counts; networkImplMap and addressMap
 * are derived from it by generateMaps, so a write that changes a family, an address or the set of
 * slots has to rebuild them along with it. Writers hand setRawData a function of the current value
 * and work on what copyData gives them. Readers go to the stored value directly and cope with a
 * missing record or site.
 */
import { generateAccountSelectorNumber, generateMaps } from '../dappConnectionSlots'
import type {
  ConnectionAccountInfo,
  ConnectionMap,
  ConnectionSlots,
  DappConnectionStorageType,
} from '../dappConnectionSlots'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type DappConnectionItem = ConnectionSlots & {
  origin: string
  imageURL: string
  connectionMap: ConnectionMap
  walletConnectTopic?: string
  updatedAt: number
}

/** By origin, apart for the two ways in which a site reaches the wallet. */
type ConnectionData = Record<DappConnectionStorageType, Record<string, DappConnectionItem>>
type DappConnections = { data: ConnectionData }

/**
 * Both maps exist in the result even if nothing is stored yet. The copy ends at the maps by
 * origin: the items in them are still those of the current value, so callers put a new item in
 * place and don't write into an old one.
 */
const copyData = (current?: Partial<DappConnections>): ConnectionData => ({
  injectedProvider: { ...current?.data?.injectedProvider },
  walletConnect: { ...current?.data?.walletConnect },
})

/**
 * Object keys are strings, so the slot number is turned back into a number. Integer keys are
 * listed in ascending order, whatever the order in which they were added.
 */
const listSlots = (connectionMap: ConnectionMap) =>
  Object.entries(connectionMap).map(([num, info]) => ({ ...info, num: Number(num) }))

/** Which accounts the user has connected to which site. */
export class SimpleDbEntityDappConnection extends SimpleDbEntityBase<DappConnections> {
  readonly entityName = simpleDbEntityNames.dappConnection
  override readonly enableCache = true

  /** Each account gets a slot of its own, or with `replaceExistAccount` false those of the same chain family. */
  async upsertConnection({
    origin,
    accountsInfo,
    imageURL,
    replaceExistAccount = true,
    storageType,
    walletConnectTopic,
  }: {
    origin: string
    accountsInfo: ConnectionAccountInfo[]
    imageURL?: string
    replaceExistAccount?: boolean
    storageType: DappConnectionStorageType
    walletConnectTopic?: string
  }): Promise<void> {
    await this.setRawData((current) => {
      const data = copyData(current)
      const known = data[storageType][origin]
      const connectionMap = { ...known?.connectionMap }
      const impls = new Set(accountsInfo.map(({ networkImpl }) => networkImpl))
      const replaced = listSlots(connectionMap).filter(({ networkImpl }) => impls.has(networkImpl))
      // The slots of all families in accountsInfo are freed together, lowest first. If fewer
      // accounts come in than slots were freed, the remaining slots are gone.
      const free = replaceExistAccount ? [] : replaced.map(({ num }) => num)
      for (const num of free) delete connectionMap[num]
      for (const info of accountsInfo) {
        // Freed slots are used up first, then new numbers are made. With slot 1 freed and two
        // accounts given, the first gets 1 and the second a generated number. It has to be ??
        // here, since 0 is a valid slot.
        connectionMap[free.shift() ?? generateAccountSelectorNumber(connectionMap, storageType)] = info
      }
      data[storageType][origin] = {
        origin: known?.origin ?? origin,
        imageURL: imageURL || known?.imageURL || '',
        connectionMap,
        ...generateMaps(connectionMap),
        walletConnectTopic: walletConnectTopic ?? known?.walletConnectTopic,
        updatedAt: Date.now(),
      }
      return { data }
    })
  }

  /**
   * Puts the account into the slot whether or not that was taken. The maps are rebuilt, as the new
   * account may have another address or chain family. A site that isn't connected stays so.
   */
  async updateConnectionAccountInfo({
    origin,
    accountSelectorNum,
    updatedAccountInfo,
    storageType,
  }: {
    origin: string
    accountSelectorNum: number
    updatedAccountInfo: ConnectionAccountInfo
    storageType: DappConnectionStorageType
  }): Promise<void> {
    await this.updateItem({ origin, storageType }, (item) => {
      const connectionMap = { ...item.connectionMap, [accountSelectorNum]: updatedAccountInfo }
      return { ...item, connectionMap, ...generateMaps(connectionMap), updatedAt: Date.now() }
    })
  }

  /** The last slot of the first chain family that has one; for a connected site without any, a free slot. */
  async getAccountSelectorNum(
    origin: string,
    networkImpls: string[],
    storageType: DappConnectionStorageType,
  ): Promise<number> {
    const item = (await this.getRawData())?.data?.[storageType]?.[origin]
    if (!item) return 0
    // The order of networkImpls is the order of preference. Families without slots are passed
    // over, also because Math.max of an empty list would be -Infinity.
    const slots = networkImpls.map((impl) => item.networkImplMap[impl]).find((nums) => nums?.length)
    return slots ? Math.max(...slots) : generateAccountSelectorNumber(item.connectionMap, storageType)
  }

  async getAccountSelectorMap({ sceneUrl }: { sceneUrl: string }): Promise<ConnectionMap | undefined> {
    const data = (await this.getRawData())?.data
    // A site connected in both ways is answered from injectedProvider alone; the two maps aren't
    // merged, as their slot numbers may overlap.
    return (data?.injectedProvider?.[sceneUrl] ?? data?.walletConnect?.[sceneUrl])?.connectionMap
  }

  async deleteConnection(origin: string, storageType: DappConnectionStorageType): Promise<void> {
    await this.setRawData((current) => {
      const data = copyData(current)
      delete data[storageType][origin]
      return { data }
    })
  }

  async findInjectedAccountsInfoByOrigin(
    origin: string,
  ): Promise<(ConnectionAccountInfo & { num: number; storageType: 'injectedProvider' })[] | null> {
    const item = (await this.getRawData())?.data?.injectedProvider?.[origin]
    const accounts = listSlots(item?.connectionMap ?? {})
    // An unknown site gives null here, whereas findAccountsInfoByOriginAndScope gives an empty
    // list for it once something is stored.
    if (accounts.length === 0) return null
    return accounts.map((info) => ({ ...info, storageType: 'injectedProvider' }))
  }

  /** Null as long as no site was ever connected. */
  async findAccountsInfoByOriginAndScope(
    origin: string,
    storageType: DappConnectionStorageType,
    networkImpl: string,
  ): Promise<(ConnectionAccountInfo & { num: number })[] | null> {
    const data = (await this.getRawData())?.data
    if (!data) return null
    const item = data[storageType]?.[origin]
    // Slot numbers come from networkImplMap and the accounts from connectionMap, so the two have
    // to agree.
    return item?.networkImplMap[networkImpl]?.map((num) => ({ ...item.connectionMap[num], num })) ?? []
  }

  async updateNetworkId(
    origin: string,
    networkImpl: string,
    networkId: string,
    storageType: DappConnectionStorageType,
  ): Promise<void> {
    await this.updateItem({ origin, storageType }, (item) => {
      const nums = item.networkImplMap[networkImpl]
      if (!nums) return item
      const moved = nums.map((num) => [num, { ...item.connectionMap[num], networkId }])
      const connectionMap = { ...item.connectionMap, ...Object.fromEntries(moved) }
      // The derived maps go by family and address, which a new network id leaves alone, so they
      // are carried over as they are.
      return { ...item, connectionMap, updatedAt: Date.now() }
    })
  }

  async removeWallet({ walletId }: { walletId: string }): Promise<void> {
    await this.removeAccounts((info) => info.walletId === walletId)
  }

  /**
   * Goes by the network id stored now: an account that updateNetworkId moved from evm--1 to
   * evm--137 is removed with evm--137.
   */
  async removeNetwork({ networkId }: { networkId: string }): Promise<void> {
    await this.removeAccounts((info) => info.networkId === networkId)
  }

  /** An indexed account's id wins over an account's. */
  async removeAccount({
    accountId,
    indexedAccountId,
  }: {
    accountId?: string
    indexedAccountId?: string
  }): Promise<void> {
    // One indexed account can stand for several slots, say an evm and a btc account, and all of
    // them go. Without either id nothing happens.
    if (indexedAccountId) await this.removeAccounts((info) => info.indexedAccountId === indexedAccountId)
    else if (accountId) await this.removeAccounts((info) => info.accountId === accountId)
  }

  /** A site without accounts isn't connected any more. */
  private async removeAccounts(isRemoved: (info: ConnectionAccountInfo) => boolean): Promise<void> {
    await this.setRawData((current) => {
      if (!current?.data) return current
      const data = copyData(current)
      for (const items of Object.values(data)) {
        for (const [origin, item] of Object.entries(items)) {
          // The accounts that stay keep their slot numbers: if slot 0 of 0, 1 and 2 is removed, 1
          // and 2 remain and aren't renumbered.
          const left = Object.entries(item.connectionMap).filter(([, info]) => !isRemoved(info))
          const connectionMap: ConnectionMap = Object.fromEntries(left)
          if (left.length > 0) items[origin] = { ...item, connectionMap, ...generateMaps(connectionMap) }
          else delete items[origin]
        }
      }
      return { data }
    })
  }

  /**
   * Changes a connected site and never creates one. The function has to return the whole item, as
   * its result replaces the old one.
   */
  private async updateItem(
    { origin, storageType }: { origin: string; storageType: DappConnectionStorageType },
    update: (item: DappConnectionItem) => DappConnectionItem,
  ): Promise<void> {
    await this.setRawData((current) => {
      const data = copyData(current)
      const item = data[storageType][origin]
      if (item) data[storageType][origin] = update(item)
      return { data }
    })
  }
}
