/*
 * Keeps the address book's items together with two hashes in one stored value. Reads go through
 * `getBook`, which fills in what is missing, while writes build on the value current at that
 * moment and carry over what they don't set.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type AddressBook = {
  items: AddressBookItem[]
  /** Over the items and the password: shows whether somebody else changed them. */
  hash: string
  /** Holds also while the password changes. */
  backupHash: string
}

const emptyBook: AddressBook = { items: [], hash: '', backupHash: '' }

export class SimpleDbEntityAddressBook extends SimpleDbEntityBase<AddressBook> {
  readonly entityName = simpleDbEntityNames.addressBook

  async getBook(): Promise<AddressBook> {
    // Stored fields win over the empty ones, so callers get a list and two strings even before
    // anything was saved.
    return { ...emptyBook, ...(await this.getRawData()) }
  }

  async updateItemsAndHash({ items, hash }: Pick<AddressBook, 'items' | 'hash'>): Promise<void> {
    // Items and their hash go in one write, so that neither is stored without the other. The
    // backup hash is left as it was.
    await this.setRawData((current) => ({ items, hash, backupHash: current?.backupHash ?? '' }))
  }

  async getItemsAndHash(): Promise<Pick<AddressBook, 'items' | 'hash'>> {
    const { items, hash } = await this.getBook()
    return { items, hash }
  }

  async setBackupHash(backupHash: string): Promise<void> {
    await this.setRawData((current) => ({ ...emptyBook, ...current, backupHash }))
  }

  async clearBackupHash(): Promise<void> {
    await this.setBackupHash('')
  }

  async getBackupHash(): Promise<string> {
    return (await this.getBook()).backupHash
  }

  /** One hash in place of both, unless the book has changed since it was read. */
  async settleHash({ book, hash }: { book: AddressBook; hash: string }): Promise<void> {
    // Both hashes are compared inside the update, against the value being replaced and not against
    // an earlier read. If nothing is stored, `current?.hash` is `undefined` and matches no string.
    await this.setRawData((current) =>
      current?.hash === book.hash && current.backupHash === book.backupHash
        ? { ...current, hash, backupHash: '' }
        : undefined,
    )
  }

  protected override isValue(value: unknown): value is AddressBook {
    // A value without `items` passes, as `getBook` supplies the empty list; `items` of another
    // type than an array doesn't.
    return isPlainObject(value) && (value.items === undefined || Array.isArray(value.items))
  }
}
