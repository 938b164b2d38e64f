/*
 * Carries the contacts of the previous version over into the address book of this one. They are
 * read from the old persisted state, checked and rebuilt one by one, and then stored together with
 * a single call that needs the password. Whatever cannot be read is added to the run's list of
 * things that did not move.
 */
import { readV4List } from '@background/dbs/v4/openFormats'
import type { V4Contact } from '@background/dbs/v4/openFormats'
import { ADDRESS_BOOK_NAME_MAX_LENGTH } from '@shared/constants/addressBook'
import { InvalidAddress, KelvraError } from '@shared/errors'
import { generateUUID } from '@shared/helpers/generateUUID'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { describeUnreadable } from '../V4MigrationRun'
import type { V4MigrationRun } from '../V4MigrationRun'
import { attempt } from './attempt'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

export class V4MigrationForAddressBook extends V4MigrationManagerBase {
  async getV4AddressBookItems(): Promise<V4Contact[]> {
    return (await this.readContacts()).items
  }

  /** Recipients that are known here already stay as they are. */
  async convertV4ContactsToV5({ run, password }: { run: V4MigrationRun; password: string }): Promise<void> {
    const { serviceAddressBook } = this.backgroundApi
    const { items: contacts, skipped } = await this.readContacts()
    // Unreadable entries have no usable name, so they share one line with their number: three of
    // them give one entry with a count of 3.
    if (skipped > 0) run.notMoved.push({ kind: 'addressBook', name: '', reason: describeUnreadable(skipped) })
    const items: AddressBookItem[] = []
    for (const contact of contacts) {
      const { name } = contact
      // Each contact has its own attempt, so one with an unknown network or a bad address yields
      // no item and the others still go on.
      const item = await attempt({ manager: this, run, kind: 'addressBook', name }, () =>
        this.buildItem(contact),
      )
      if (item) items.push(item)
    }
    if (items.length > 0) await serviceAddressBook.bulkSetItemsWithUniq(items, password)
  }

  private async readContacts() {
    const { contacts } = (await this.v4dbHubs.v4stateDb.stateData) ?? {}
    return readV4List({ format: 'contact', list: contacts?.items })
  }

  private async buildItem({ name, address, networkId }: V4Contact): Promise<AddressBookItem> {
    const { serviceNetwork, serviceValidator } = this.backgroundApi
    // The network comes first, because an address can be validated only against a network that is
    // known here.
    const isKnown = await serviceNetwork.getNetworkSafe({ networkId })
    if (!isKnown) throw new KelvraError({ key: ETranslations.v4_migration_left_network })
    const status = await serviceValidator.validateAddress({ networkId, address })
    if (status !== 'valid') throw new InvalidAddress()
    const now = Date.now()
    return {
      id: generateUUID(),
      name: name.slice(0, ADDRESS_BOOK_NAME_MAX_LENGTH),
      address,
      networkId,
      createdAt: now,
      updatedAt: now,
    }
  }
}
