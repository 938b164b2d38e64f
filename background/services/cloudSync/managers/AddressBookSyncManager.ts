import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { SyncPayload, SyncTarget } from '../../../dbs/local/syncItems/SyncTarget'
import { getOldRecipientKey, getRecipientKey } from '../../addressBook/getRecipientKey'
import { buildRawKey, buildSyncItem, getRawKey, rawKeyToHashKey } from '../items/buildSyncItem'
import { readSyncPayload } from '../items/readSyncPayload'
import type { ItemQuery, SyncedChange } from './CloudSyncManagerBase'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { AddressBook } = EVudadCloudSyncDataType

const timeOf = ({ dataTime = 0 }: DBCloudSyncItem): number => dataTime

/**
 * A hash proves that the user wrote the book, but not the items beside it. So that nobody who changes those gets into the
 * book, here or on another device, only what came since the app started goes in, and only what the book says goes out.
 */
export class AddressBookSyncManager extends ListSyncManager<typeof AddressBook, AddressBookItem> {
  readonly dataType = AddressBook
  /** Contents by id. */
  private readonly genuine = new Map<string, string | undefined>()

  /** From the server, where nobody else can seal them, or from the user. */
  trust(items: DBCloudSyncItem[]): void {
    for (const item of items) if (item.dataType === AddressBook) this.genuine.set(item.id, item.rawData)
  }

  override async buildSyncItemByDBQuery(query: ItemQuery<AddressBookItem>) {
    const item = await super.buildSyncItemByDBQuery(query)
    if (!item) return undefined
    // Also later than what it replaces under the old key.
    const known = await this.findItemsOf(query.dbRecord)
    const dataTime = Math.max(...[item, ...known].map((one) => timeOf(one) + Number(one !== item)))
    this.trust([item])
    return { ...item, dataTime }
  }

  /**
   * Of recipients whom a sync told apart, so that other devices, and later ones, name them the same. Just later than what
   * they replace: a memo that was corrected elsewhere meanwhile has to win.
   */
  async buildRenamedItems(dbRecords: AddressBookItem[]): Promise<DBCloudSyncItem[]> {
    const change = { dataTime: VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME + 2, isDeleted: false }
    const items = await Promise.all(
      dbRecords.map((dbRecord) => this.buildSyncItemByDBQuery({ ...change, dbRecord })),
    )
    return [
      ...items.filter((item) => item !== undefined),
      ...(await this.buildOldItems({ ...change, dbRecords })),
    ]
  }

  /**
   * Phones with older versions of the app have some recipients under another key, and hear of no change elsewhere. With
   * any change of theirs, they would allow somebody again who was taken off the allowed ones.
   */
  async buildOldItems({
    dbRecords,
    ...change
  }: { dbRecords: AddressBookItem[] } & Omit<ItemQuery<AddressBookItem>, 'dbRecord'>): Promise<
    DBCloudSyncItem[]
  > {
    const built = dbRecords.map(async (dbRecord) => {
      const target = this.buildSyncTargetByPayload(dbRecord)
      const stored = await this.findItemsOf(dbRecord)
      const old = stored.find(({ rawKey, isDeleted }) => !isDeleted && rawKey !== getRawKey(target))
      return old && buildSyncItem({ ...change, target, rawKey: old.rawKey, findReplaced: () => old })
    })
    const items = (await Promise.all(built)).filter((item) => item !== undefined)
    this.trust(items)
    return items
  }

  /** What is to be sent, as it stands in the book. */
  async readFromBook(items: DBCloudSyncItem[]): Promise<DBCloudSyncItem[]> {
    const { serviceAddressBook, servicePassword } = this.backgroundApi
    const password = servicePassword.getCachedPassword()
    if (!password || items.length === 0) return []
    const { isSafe, items: recipients } = await serviceAddressBook.getSafeRawItems({ password })
    if (!isSafe) return []
    const targets = new Map(
      recipients
        .map(this.buildSyncTargetByPayload)
        .flatMap((target) => this.getRawKeys(target).map((rawKey) => [rawKey, target] as const)),
    )
    const read = items.map(async (item) => {
      const target = targets.get(item.rawKey)
      if (item.isDeleted) return target ? undefined : item
      const { rawKey } = item
      const inBook =
        target && (await buildSyncItem({ target, rawKey, dataTime: undefined, findReplaced: () => item }))
      return inBook && { ...item, rawData: inBook.rawData }
    })
    return (await Promise.all(read)).filter((item) => item !== undefined)
  }

  /** For a book that is empty again. The server sends what it has, which nobody here can have changed. */
  async beginAnew(): Promise<void> {
    const { localDb, serviceVudadCloudSync } = this.backgroundApi
    const { syncItems } = await localDb.getAllSyncItems()
    const keys = syncItems.filter(({ dataType }) => dataType === AddressBook).map(({ id }) => id)
    await localDb.removeCloudSyncPoolItems({ keys })
    await serviceVudadCloudSync.startServerSyncFlowSilently({ callerName: 'resetItems' })
  }

  protected buildSyncTargetByPayload = (payload: SyncPayload<typeof AddressBook>) =>
    ({ dataType: AddressBook, addressBookItem: { id: '', ...payload } }) as const

  protected override getRawKeys({ addressBookItem }: SyncTarget<typeof AddressBook>): string[] {
    const keys = new Set([getRecipientKey(addressBookItem), getOldRecipientKey(addressBookItem)])
    return [...keys].map((key) => buildRawKey(AddressBook, key))
  }

  /** Under both keys. The old one may have somebody else, whose address differs in letter case only. */
  private async findItemsOf(recipient: SyncPayload<typeof AddressBook>): Promise<DBCloudSyncItem[]> {
    const db = await this.backgroundApi.localDb.ready
    const rawKeys = this.getRawKeys(this.buildSyncTargetByPayload(recipient))
    const ids = await Promise.all(rawKeys.map(rawKeyToHashKey))
    const items = ids.flatMap((id) => db.get({ store: 'CloudSyncItem', id }) ?? [])
    return items.filter(({ rawData }) => {
      const payload = readSyncPayload({ dataType: AddressBook, rawData })
      return payload && getRecipientKey(payload) === getRecipientKey(recipient)
    })
  }

  private async isOvertaken({ item, payload }: SyncedChange<typeof AddressBook>): Promise<boolean> {
    return (await this.findItemsOf(payload)).some((other) => timeOf(other) > timeOf(item))
  }

  protected readRecords() {
    return this.backgroundApi.serviceAddressBook.getItems()
  }

  protected override async writeToScene(changes: SyncedChange<typeof AddressBook>[]) {
    const isGenuine = ({ item }: SyncedChange<typeof AddressBook>) =>
      item.isDeleted || this.genuine.get(item.id) === item.rawData
    const unproven = changes.filter((change) => !isGenuine(change))
    // The server sends them again.
    await this.backgroundApi.localDb.removeCloudSyncPoolItems({ keys: unproven.map(({ item }) => item.id) })
    const genuine = await Promise.all(
      changes
        .filter(isGenuine)
        .map(async (change) => ({ change, isOvertaken: await this.isOvertaken(change) })),
    )
    const choose = (isOvertaken: boolean) =>
      genuine.filter((one) => one.isOvertaken === isOvertaken).map(({ change }) => change)
    return [...choose(true), ...(await super.writeToScene(choose(false)))]
  }

  protected changeList(change: ListChange<typeof AddressBook>): Promise<boolean> {
    return this.backgroundApi.serviceAddressBook.changeItemsBySync(change)
  }
}
