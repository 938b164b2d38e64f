/*
 * Keeps the address book and makes sure that what it hands out was stored under the app password.
 * Checked reads go through readItems, which compares the book with its hash or relies on a recent
 * proof. Ordinary changes go through changeItems, which lets one run at a time on a freshly
 * checked book, and end in setItems, which writes items and hash together, mostly by way of the
 * cloud sync. A change of the app password has its own path: updateHash, then finishUpdateHash or
 * rollback, and until one of those has run other changes are refused.
 */
import { addressBookPersistAtom } from '@background/states/atoms'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError, WrongPassword } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { generateUUID } from '@shared/helpers/generateUUID'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { getChangeTime } from '../cloudSync/items/getChangeTime'
import { buildSyncItems, writeWithCloudSync } from '../cloudSync/writeWithCloudSync'
import { addWithUniqueNames } from './addWithUniqueNames'
import { findItemProblem, isSameText } from './findItemProblem'
import { getItemsWithNetwork } from './getItemsWithNetwork'
import type { AddressBookItemWithNetwork } from './getItemsWithNetwork'
import { getRecipientKey } from './getRecipientKey'
import { mergeSyncedRecipients } from './mergeSyncedRecipients'
import type { SyncedRecipients } from './mergeSyncedRecipients'
import { computeItemsHash, verifyBook } from './verifyBook'

/**
 * Without an id, addItemFn makes one.
 */
type NewItem = Omit<AddressBookItem, 'id' | 'network'> & { id?: string }
type ItemChange = Partial<Omit<AddressBookItem, 'network'>>

type ChangeOptions = {
  /** For changes that came from another device. */
  skipSaveLocalSyncItem?: boolean
  skipEventEmit?: boolean
}
/**
 * The methods ending in Fn take the password from their caller, while their public counterparts
 * prompt for it.
 */
type ChangeArgs = ChangeOptions & { password: string }
type Reader = {
  password?: string
  /** For checks that ask nobody for a forgotten password: the book holds while it reads as when it last proved right. */
  isUnasked?: boolean
}
/**
 * When isSafe is false the items are empty, so a caller that ignores the flag still shows nothing
 * forged.
 */
type SafeItems<Item = AddressBookItem> = { isSafe: boolean; items: Item[] }

const trustedMs = getTimeDurationMs({ minute: 30 })
const notVerified = 'address book failed to verify hash'

/**
 * The user's recipients. They are stored in the open, with a hash under the app password: what somebody else changed is
 * never offered.
 */
export class ServiceAddressBook extends ServiceBase {
  /** When the book last proved to be the user's own. The lock clears it. */
  verifyHashTimestamp: number | undefined
  /** The items of that time, or of a later save: only these are trusted without the password. */
  private verifiedText = ''
  /**
   * Set by updateHash and cleared by finishUpdateHash or rollback. In between changeItems refuses
   * to run, and verifyBook is told of it.
   */
  private isPasswordChanging = false
  /** Around each change. The other one may be taken within it, never the other way round. */
  private readonly mutex = new Semaphore()
  /**
   * Held by readItems alone, so that reads arriving together wait for one check instead of each
   * deriving a key.
   */
  private readonly verifyHashMutex = new Semaphore()

  /**
   * Returns the stored items if they are trusted already or if their hash proves right, and an
   * empty list if it doesn't. Without a password only the first way is open, and otherwise it
   * throws.
   */
  private async readItems({ password, isUnasked = false }: Reader): Promise<SafeItems> {
    const { backgroundApi, isPasswordChanging } = this
    return this.verifyHashMutex.runExclusive(async () => {
      const now = Date.now()
      const book = await backgroundApi.simpleDb.addressBook.getBook()
      // The text is compared as well as the time, so a book changed in storage within the trusted
      // half hour is checked again.
      const text = JSON.stringify(book.items)
      // With no earlier proof the age is Infinity, which is never below the limit.
      const age = now - (this.verifyHashTimestamp ?? -Infinity)
      // A proof from 10:00 holds at 10:29 but no longer at 10:30. At 9:59, after the clock was set
      // back, the age is negative and doesn't count either. An unasked read without a password
      // ignores the age, and then the text alone decides.
      const isTrusted = (age >= 0 && age < trustedMs) || (isUnasked && !password)
      if (isTrusted && text === this.verifiedText) return { isSafe: true, items: book.items }
      if (!password) throw new KelvraLocalError('addressBook verifyHash ERROR: password is required')
      if (!(await verifyBook({ backgroundApi, book, password, isPasswordChanging }))) {
        return { isSafe: false, items: [] }
      }
      // The time from before the check, so its own duration counts towards the half hour.
      this.verifyHashTimestamp = now
      this.verifiedText = text
      return { isSafe: true, items: book.items }
    })
  }

  @backgroundMethod()
  async verifyHash({
    returnValue = false,
    password,
  }: { returnValue?: boolean; password?: string } = {}): Promise<boolean> {
    // returnValue turns only a wrong hash into false. A missing password still throws from
    // readItems.
    const { isSafe } = await this.readItems({ password })
    if (!isSafe && !returnValue) throw new KelvraLocalError(notVerified)
    return isSafe
  }

  @backgroundMethod()
  async getSafeRawItems({
    throwErrorIfNotSafe = false,
    ...reader
  }: Reader & { throwErrorIfNotSafe?: boolean } = {}): Promise<SafeItems> {
    const answer = await this.readItems(reader)
    if (!answer.isSafe && throwErrorIfNotSafe) throw new KelvraLocalError(notVerified)
    return answer
  }

  @backgroundMethod()
  async getSafeItems({
    networkId,
    exact,
    password,
  }: { networkId?: string; exact?: boolean; password?: string } = {}): Promise<
    SafeItems<AddressBookItemWithNetwork>
  > {
    const { backgroundApi } = this
    const { isSafe, items } = await this.readItems({ password })
    return { isSafe, items: await getItemsWithNetwork({ backgroundApi, items, networkId, exact }) }
  }

  /** As stored, whoever stored them. */
  async getItems(): Promise<AddressBookItem[]> {
    return (await this.backgroundApi.simpleDb.addressBook.getBook()).items
  }

  @backgroundMethod()
  async findItem({
    address,
    name,
    networkId,
    networkImpl,
    ...reader
  }: Reader & {
    address?: string
    name?: string
    networkId?: string
    networkImpl?: string
  }): Promise<AddressBookItem | undefined> {
    // Without a criterion the first recipient would match, so this answers before the book is read
    // or a password is needed.
    if (!address && !name && !networkId && !networkImpl) return undefined
    const { items } = await this.readItems(reader)
    // A criterion that is missing or empty doesn't narrow the list.
    const found = items.filter(
      (item) =>
        (!name || isSameText(item.name, name)) &&
        (!networkId || item.networkId === networkId) &&
        (!networkImpl || networkHelpers.getNetworkImpl({ networkId: item.networkId }) === networkImpl),
    )
    if (!address) return found[0]
    // Some chains write an address in several ways. Without a network, the text alone counts.
    const normalize = async (text: string) =>
      networkId ? this.backgroundApi.serviceAccount.normalizeAddress({ networkId, address: text }) : text
    // Both sides are normalized in the same way, or two spellings of one address would not meet.
    const wanted = await normalize(address)
    const addresses = await Promise.all(found.map((item) => normalize(item.address)))
    // Promise.all keeps the order, so an index means the same recipient in both lists.
    return found.find((item, index) =>
      isSameAddress({ ...item, address: addresses[index] ?? '', other: wanted }),
    )
  }

  @backgroundMethod()
  async validateItem(item: NewItem, { password }: { password: string }): Promise<void> {
    // A forged book reads as empty here and is not refused; the callers check for that themselves.
    const { items } = await this.readItems({ password })
    // Conflicts within the book are looked for first, before the validator is asked about the
    // address.
    const problem = findItemProblem({ items, item })
    if (problem) throw new KelvraLocalError(problem)
    const { networkId, address } = item
    const status = await this.backgroundApi.serviceValidator.validateAddress({ networkId, address })
    if (status !== 'valid') throw new KelvraLocalError('Invalid address')
  }

  @backgroundMethod()
  async addItem(item: NewItem, options?: ChangeOptions): Promise<void> {
    const { password } = await this.askForPassword()
    await this.validateItem(item, { password })
    // validateItem lets a forged book pass as an empty one, and this call is what throws for it.
    await this.verifyHash({ password })
    await this.addItemFn(item, { ...options, password })
  }

  async addItemFn(item: NewItem, args: ChangeArgs): Promise<void> {
    await this.changeItems(args, async (items) => {
      const now = Date.now()
      // The item is spread after the times, so one that brings its own createdAt keeps it. The id
      // comes last, so that a missing one is filled in.
      const added = { createdAt: now, updatedAt: now, ...item, id: item.id ?? generateUUID() }
      // Another save may have come first.
      const problem = findItemProblem({ items, item: added })
      if (problem) throw new KelvraLocalError(problem)
      await this.saveWithCloudSync({ ...args, items: [...items, added], changed: [added] })
      defaultLogger.setting.page.addAddressBook({ network: added.networkId })
    })
  }

  @backgroundMethod()
  async updateItem(item: ItemChange, options?: ChangeOptions): Promise<void> {
    const { id } = item
    if (!id) throw new KelvraLocalError('Missing id')
    const { password } = await this.askForPassword()
    const { items } = await this.getSafeRawItems({ throwErrorIfNotSafe: true, password })
    // The change may hold a few fields only, so it is laid over the stored item to be checked as a
    // whole.
    await this.validateItem({ ...findById(items, id), ...item }, { password })
    // Hands on the bare change rather than the merged item: updateItemFn merges it again with what
    // is stored by then, and so doesn't undo a save that came in between.
    await this.updateItemFn({ ...item, id }, { ...options, password })
  }

  async updateItemFn(item: ItemChange & { id: string }, args: ChangeArgs): Promise<void> {
    await this.changeItems(args, async (items) => {
      const stored = findById(items, item.id)
      const updated = { ...stored, ...item, updatedAt: item.updatedAt ?? stored.updatedAt ?? Date.now() }
      // Another spelling that counts as the same address leaves the time alone. A real change is
      // stamped with the time of the sync service, and getChangeTime is also given the time it
      // replaces.
      if (!isSameAddress({ ...stored, other: updated.address })) {
        const localTime = await this.backgroundApi.serviceVudadCloudSync.timeNow()
        updated.addressChangedAt = getChangeTime({ localTime, replacedTime: stored.addressChangedAt })
      }
      const problem = findItemProblem({ items, item: updated })
      if (problem) throw new KelvraLocalError(problem)
      // The stored item is found again by identity, which works because it was taken from this
      // same array. It goes along as replaced, so that the sync can tell whether the recipient's
      // key has changed.
      await this.saveWithCloudSync({
        ...args,
        items: items.map((other) => (other === stored ? updated : other)),
        changed: [updated],
        replaced: [stored],
      })
      // After the save, so that a failed one leaves no entry in the history.
      await this.keepFormerNames({ before: items, after: [updated] })
    })
  }

  @backgroundMethod()
  async removeItem(id: string, options?: ChangeOptions): Promise<void> {
    const { password } = await this.askForPassword()
    await this.removeItemFn(id, { ...options, password })
  }

  async removeItemFn(id: string, args: ChangeArgs): Promise<void> {
    await this.changeItems(args, async (items) => {
      // An unknown id throws here, before anything is written.
      const removed = findById(items, id)
      const rest = items.filter((item) => item !== removed)
      await this.saveWithCloudSync({ ...args, items: rest, changed: [removed], isDeleted: true })
      defaultLogger.setting.page.removeAddressBook({ network: removed.networkId })
    })
  }

  /** The way out of a book that somebody else changed, and only that. */
  @backgroundMethod()
  async resetItems(): Promise<void> {
    const { password } = await this.askForPassword()
    await this.mutex.runExclusive(async () => {
      // Checked under the mutex, so no other change can slip in between the verdict and the
      // emptying.
      if (await this.verifyHash({ returnValue: true, password })) {
        throw new KelvraLocalError('failed to reset items when verify result is ok')
      }
      await this.setItems({ items: [], password })
    })
    // Neither awaited nor under the mutex: the book is empty by now, and a failing sync is only
    // logged.
    void runAndLogFailure('No recipients could be synced', () => this.cloudSync.manager.beginAnew())
  }

  /** From now on both passwords open the book. One that was forged stays so, and keeps nobody from a new password. */
  async updateHash({
    oldPassword,
    newPassword,
  }: {
    oldPassword: string
    newPassword: string
  }): Promise<void> {
    const { addressBook } = this.backgroundApi.simpleDb
    await this.mutex.runExclusive(async () => {
      const { isSafe, items } = await this.readItems({ password: oldPassword })
      // Set before the early return, so that changes are held off for an empty or forged book too.
      this.isPasswordChanging = true
      if (!isSafe || items.length === 0) return
      // The old password's hash is put aside before the main one is replaced. The other way round,
      // a stop between the two writes would leave the old password with no hash that fits.
      await addressBook.setBackupHash(await computeItemsHash({ items, password: oldPassword }))
      await this.setItems({ items, password: newPassword })
    })
  }

  /**
   * Never rejects: all has moved to the new password, and going back without the old hash would lose the book. What is
   * left of that hash goes with the next check.
   */
  async finishUpdateHash(): Promise<void> {
    await this.mutex.runExclusive(async () => {
      await runAndLogFailure("The address book's old hash could not be cleared", () =>
        this.backgroundApi.simpleDb.addressBook.clearBackupHash(),
      )
      // Reached even if the hash could not be cleared, since that failure is only logged.
      // Otherwise each later change would be refused.
      this.isPasswordChanging = false
    })
    // The rewrite in updateHash dropped the time of the last proof, so this read checks the new
    // hash and starts a new half hour.
    const password = this.backgroundApi.servicePassword.getCachedPassword()
    // So that whoever opens the book next needn't wait for a key.
    if (password)
      await runAndLogFailure('The address book could not be read', () => this.readItems({ password }))
  }

  async rollback(oldPassword: string): Promise<void> {
    await this.mutex.runExclusive(async () => {
      try {
        // Read while isPasswordChanging is still set, since the book may already carry the new
        // password's hash and verifyBook has to know.
        const { items } = await this.getSafeRawItems({ throwErrorIfNotSafe: true, password: oldPassword })
        // The old password's hash is back in its place before the copy of it is cleared, so one
        // that fits exists throughout.
        await this.setItems({ items, password: oldPassword })
        await this.backgroundApi.simpleDb.addressBook.clearBackupHash()
      } finally {
        // Also after a failure, or the book would take no more changes.
        this.isPasswordChanging = false
      }
    })
  }

  /** For lists from elsewhere. What is known already stays as it is. */
  async bulkSetItemsWithUniq(newItems: AddressBookItem[], password: string): Promise<void> {
    await this.changeItems({ password }, async (items) => {
      const all = await addWithUniqueNames({ items, newItems })
      // Relies on addWithUniqueNames putting the new items behind the known ones: with three
      // stored and five returned, the last two are the change.
      const changed = all.slice(items.length)
      await this.saveWithCloudSync({ items: all, password, changed, isRestored: true })
    })
  }

  /** What other devices changed. False while no password is remembered: nobody is asked for it. */
  async changeItemsBySync(change: SyncedRecipients): Promise<boolean> {
    const password = this.backgroundApi.servicePassword.getCachedPassword()
    if (!password) return false
    await this.changeItems({ password }, async (before) => {
      const items = mergeSyncedRecipients({ ...change, items: before })
      // The names as they should be: a saved item overrides a stored one with the same key,
      // because it comes later in the list. Whatever has another name after the merge was renamed
      // by the merge itself, and other devices have to learn of that.
      const given = new Map([...before, ...change.saved].map((item) => [getRecipientKey(item), item.name]))
      const renamed = items.filter((item) => item.name !== given.get(getRecipientKey(item)))
      // The book is written by the callback, so that the sync items of the renamed recipients and
      // the book are handled in one call.
      await this.backgroundApi.localDb.addAndUpdateSyncItems({
        items: await this.cloudSync.manager.buildRenamedItems(renamed),
        fn: () => this.setItems({ items, password }),
      })
      await this.keepFormerNames({ before, after: items })
    })
    return true
  }

  /** To be read by people. */
  async stringifyUnSafeItems(): Promise<string> {
    const { backgroundApi } = this
    const items = await getItemsWithNetwork({ backgroundApi, items: await this.getItems() })
    // EVM networks share one label, so a recipient reads the same whichever of them it was saved
    // for.
    const kindOf = ({ networkId, network }: AddressBookItemWithNetwork) =>
      networkHelpers.isEvmNetwork({ networkId }) ? 'EVM' : network.name
    return items.map((item) => `${kindOf(item)} ${item.name} ${item.address}`).join('\n')
  }

  buildAddressBookSyncItems({
    items,
    isDeleted,
  }: {
    items: AddressBookItem[]
    isDeleted: boolean
  }): Promise<DBCloudSyncItem[]> {
    return buildSyncItems({ ...this.cloudSync, dbRecords: items, isDeleted })
  }

  @backgroundMethod()
  async hideDialogInfo(): Promise<void> {
    await addressBookPersistAtom.set((state) => ({ ...state, hideDialogInfo: true }))
  }

  /** For developers: as if somebody had changed the stored book. */
  @backgroundMethod()
  async __dangerTamperVerifyHashForTest(): Promise<void> {
    const { addressBook } = this.backgroundApi.simpleDb
    // The items stay as they are and only the hash is replaced, by a text that no computation
    // gives.
    await addressBook.updateItemsAndHash({ items: await this.getItems(), hash: 'tampered' })
    // Ends the trusted half hour, which would otherwise hide the change from the next read.
    this.verifyHashTimestamp = undefined
  }

  private askForPassword() {
    const { servicePassword } = this.backgroundApi
    const description = appLocale.intl.formatMessage({ id: ETranslations.address_book_passcode_desc })
    return servicePassword.promptPasswordVerify({
      reason: EReasonForNeedPassword.Security,
      dialogProps: { description },
    })
  }

  /** One change after another, each of the book as the one before left it. */
  private async changeItems(
    { password }: { password: string },
    change: (items: AddressBookItem[]) => Promise<void>,
  ): Promise<void> {
    await this.mutex.runExclusive(async () => {
      // Entered before the password changed, it would now lock the book away from the new one.
      if (this.isPasswordChanging) throw new WrongPassword()
      // Needed although the book is read next: within the trusted half hour readItems doesn't look
      // at the password, and a wrong one would go into the new hash.
      await this.backgroundApi.localDb.verifyPassword({ password })
      const { items } = await this.getSafeRawItems({ throwErrorIfNotSafe: true, password })
      // Runs while the mutex is held, so the callback must not call a method that takes it again.
      await change(items)
    })
  }

  private async keepFormerNames({
    before,
    after,
  }: Record<'before' | 'after', AddressBookItem[]>): Promise<void> {
    const kind = {
      entityType: EChangeHistoryEntityType.AddressBook,
      contentType: EChangeHistoryContentType.Name,
    }
    // By id, since the name is what may differ. If a was Ann and is now Anna, and b is new, the
    // result is one entry, from Ann to Anna.
    const oldNames = new Map(before.map(({ id, name }) => [id, name]))
    const items = after.flatMap(({ id: entityId, name: value }) => {
      const oldValue = oldNames.get(entityId)
      return oldValue === undefined || oldValue === value ? [] : [{ ...kind, entityId, oldValue, value }]
    })
    if (items.length === 0) return
    // The book is saved already, so a failure here must not make the change look failed.
    await runAndLogFailure('A former name could not be kept', () =>
      this.backgroundApi.simpleDb.changeHistory.addChangeHistory({ items }),
    )
  }

  private async saveWithCloudSync({
    changed,
    replaced,
    isDeleted = false,
    isRestored,
    skipSaveLocalSyncItem,
    ...book
  }: ChangeArgs & {
    items: AddressBookItem[]
    changed: AddressBookItem[]
    /** As they were. */
    replaced?: AddressBookItem[]
    isDeleted?: boolean
    isRestored?: boolean
  }) {
    // Only prepared here: writeWithCloudSync is handed the write and runs it along with the sync
    // items.
    const write = () => this.setItems(book)
    const kept = isDeleted ? [] : changed
    const keys = new Set(kept.map(getRecipientKey))
    // Records whose key is no longer in use. After a removal these are the removed ones. After an
    // update it is the former item, but only if its key changed: with the same key, marking it
    // deleted would strike out the item just saved.
    const gone = (isDeleted ? changed : (replaced ?? [])).filter((item) => !keys.has(getRecipientKey(item)))
    const { manager } = this.cloudSync
    // One time for both lists, so that the kept and the deleted records of a change don't differ
    // in age.
    const dataTime = await manager.timeNow()
    await writeWithCloudSync({
      ...this.cloudSync,
      furtherItems: [
        ...(await manager.buildOldItems({ dbRecords: kept, dataTime, isDeleted: false })),
        ...(await manager.buildOldItems({ dbRecords: gone, dataTime, isDeleted: true })),
      ],
      dbRecords: changed,
      replaced,
      isDeleted,
      isRestored,
      skipSaveLocalSyncItem,
      write,
    })
  }

  private async setItems({
    items,
    password,
    skipEventEmit,
  }: {
    items: AddressBookItem[]
    password: string
    skipEventEmit?: boolean
  }): Promise<void> {
    const { serviceCloudBackup, simpleDb } = this.backgroundApi
    // The hash is computed first and then stored in one call with the items, so that a failed
    // computation leaves the old pair untouched.
    await simpleDb.addressBook.updateItemsAndHash({
      items,
      hash: await computeItemsHash({ items, password }),
    })
    // The next read that isn't unasked needs the password again and proves the new hash. The text
    // just saved is remembered, so unasked reads go on without one.
    this.verifyHashTimestamp = undefined
    this.verifiedText = JSON.stringify(items)
    if (!skipEventEmit) {
      await addressBookPersistAtom.set((state) => ({ ...state, updateTimestamp: Date.now() }))
      appEventBus.emit(EAppEventBusNames.AddressBookUpdate, undefined)
    }
    // Not awaited: the save is complete, and a backup that can't be requested is only logged.
    void runAndLogFailure('No backup could be asked for', () => serviceCloudBackup.requestAutoBackup())
  }

  /**
   * Built anew at each use, in the shape that the sync helpers take when it is spread into their
   * arguments.
   */
  private get cloudSync() {
    const { backgroundApi } = this
    return { backgroundApi, manager: backgroundApi.serviceVudadCloudSync.syncManagers.addressBook }
  }
}

/**
 * For ids that must exist. It returns the very object from the array, which the callers rely on
 * when they compare by identity.
 */
function findById(items: AddressBookItem[], id: string): AddressBookItem {
  const item = items.find((other) => other.id === id)
  if (!item) throw new KelvraLocalError(`Failed to find item with id = ${id}`)
  return item
}
