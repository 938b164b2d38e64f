/*
 * Compares the outcome of a merge with what was there before and what was saved, and returns the
 * items that are news and the recipients whose person now has another address.
 */
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { getPerson } from './getPerson'
import { getRecipientKey } from './getRecipientKey'
import type { SyncedRecipients } from './mergeSyncedRecipients'

/** What a merge has decided here, and other devices are to hear: they may have seen one half alone. */
export function findUntold({
  before,
  items,
  saved,
  removed,
}: SyncedRecipients & Record<'before' | 'items', AddressBookItem[]>) {
  // Saved ones come later and win under the same key. The empty id gives way to a real one.
  const given = new Map(
    [...before, ...saved].map((recipient) => [getRecipientKey(recipient), { id: '', ...recipient }]),
  )
  const people = new Map(items.map((item) => [getPerson(item), item]))
  const gone = new Set(removed.map(getRecipientKey))
  return {
    changed: items.filter((item) => {
      // Under an unknown key the name differs from undefined, so a new item counts as changed.
      const known = given.get(getRecipientKey(item))
      return item.name !== known?.name || item.isAllowListed !== known.isAllowListed
    }),
    /** Their people have moved. */
    former: [...given.values()].filter((recipient) => {
      const moved = people.get(getPerson(recipient))
      if (!moved || gone.has(getRecipientKey(recipient))) return false
      return !isSameAddress({ ...recipient, other: moved.address })
    }),
  }
}
