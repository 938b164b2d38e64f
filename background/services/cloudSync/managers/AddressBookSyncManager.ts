import { VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME } from '@shared/constants/cloudSync'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { SyncPayload } from '../../../dbs/local/syncItems/SyncTarget'
import { buildSyncItem, getRawKey } from '../items/buildSyncItem'
import type { ItemQuery, SyncedChange } from './CloudSyncManagerBase'
import { ListSyncManager } from './ListSyncManager'
import type { ListChange } from './ListSyncManager'

const { AddressBook } = EVudadCloudSyncDataType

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
    if (item) this.trust([item])
    return item
  }

  /**
   * Of recipients whom a sync told apart, so that other devices, and later ones, name them the same. Just later than what
   * they replace: a memo that was corrected elsewhere meanwhile has to win.
   */
  async buildRenamedItems(dbRecords: AddressBookItem[]): Promise<DBCloudSyncItem[]> {
    const dataTime = VUDAD_CLOUD_SYNC_CREATE_GENESIS_TIME + 2
    const items = await Promise.all(
      dbRecords.map((dbRecord) => this.buildSyncItemByDBQuery({ dbRecord, dataTime, isDeleted: false })),
    )
    return items.filter((item) => item !== undefined)
  }

  /** What is to be sent, as it stands in the book. */
  async readFromBook(items: DBCloudSyncItem[]): Promise<DBCloudSyncItem[]> {
    const { serviceAddressBook, servicePassword } = this.backgroundApi
    const password = servicePassword.getCachedPassword()
    if (!password || items.length === 0) return []
    const { isSafe, items: recipients } = await serviceAddressBook.getSafeRawItems({ password })
    if (!isSafe) return []
    const targets = new Map(
      recipients.map(this.buildSyncTargetByPayload).map((target) => [getRawKey(target), target]),
    )
    const read = items.map(async (item) => {
      const target = targets.get(item.rawKey)
      if (item.isDeleted) return target ? undefined : item
      const inBook =
        target && (await buildSyncItem({ target, dataTime: undefined, findReplaced: () => item }))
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

  protected readRecords() {
    return this.backgroundApi.serviceAddressBook.getItems()
  }

  protected override async writeToScene(changes: SyncedChange<typeof AddressBook>[]) {
    const isGenuine = ({ item }: SyncedChange<typeof AddressBook>) =>
      item.isDeleted || this.genuine.get(item.id) === item.rawData
    const unproven = changes.filter((change) => !isGenuine(change))
    // The server sends them again.
    await this.backgroundApi.localDb.removeCloudSyncPoolItems({ keys: unproven.map(({ item }) => item.id) })
    return super.writeToScene(changes.filter(isGenuine))
  }

  protected changeList(change: ListChange<typeof AddressBook>): Promise<boolean> {
    return this.backgroundApi.serviceAddressBook.changeItemsBySync(change)
  }
}
