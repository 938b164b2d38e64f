import type { AddressBookItem } from '@shared/types/addressBookItem'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type AddressBook = {
  items: AddressBookItem[]
  /** Over the items and the password: shows whether somebody else changed them. */
  hash: string
  /** Holds also while the password changes. */
  backupHash: string
}

const emptyBook: AddressBook = { items: [], hash: '', backupHash: '' }

export class SimpleDbEntityAddressBook extends SimpleDbEntityBase<AddressBook> {
  readonly entityName = simpleDbEntityNames.addressBook

  async updateItemsAndHash({ items, hash }: Pick<AddressBook, 'items' | 'hash'>): Promise<void> {
    await this.setRawData((current) => ({ items, hash, backupHash: current?.backupHash ?? '' }))
  }

  async getItemsAndHash(): Promise<Pick<AddressBook, 'items' | 'hash'>> {
    const { items, hash } = { ...emptyBook, ...(await this.getRawData()) }
    return { items, hash }
  }

  async setBackupHash(backupHash: string): Promise<void> {
    await this.setRawData((current) => ({ ...emptyBook, ...current, backupHash }))
  }

  async clearBackupHash(): Promise<void> {
    await this.setBackupHash('')
  }

  async getBackupHash(): Promise<string> {
    return (await this.getRawData())?.backupHash ?? ''
  }
}
