import { ADDRESS_BOOK_NAME_MAX_LENGTH } from '@shared/constants/addressBook'
import { generateUUID } from '@shared/helpers/generateUUID'
import { foldAddressCase } from '@shared/networks/foldAddressCase'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { getRecipientKey } from './getRecipientKey'

type Recipient = Omit<AddressBookItem, 'id' | 'network'>

export type SyncedRecipients = { saved: Recipient[]; removed: Recipient[] }

/** The book has each address once, and each name. */
export function mergeSyncedRecipients({
  items,
  saved,
  removed,
}: SyncedRecipients & { items: AddressBookItem[] }): AddressBookItem[] {
  const merged = new Map(items.map((item) => [getRecipientKey(item), item]))
  for (const recipient of removed) merged.delete(getRecipientKey(recipient))
  const addresses = new Set([...merged.values()].map(foldAddressCase))
  for (const recipient of saved) {
    const key = getRecipientKey(recipient)
    const known = merged.get(key)
    // Some chains share their addresses, and the one that is here stays.
    if (!known && addresses.has(foldAddressCase(recipient))) continue
    merged.set(key, { ...recipient, id: known?.id ?? generateUUID() })
    addresses.add(foldAddressCase(recipient))
  }
  return nameApart([...merged.values()])
}

/**
 * Two devices may have given one name to two people. It has to mean the same one on both, or money goes astray: so none
 * of them keeps it as it is, or it would silently mean somebody else on one device. People differ in their `createdAt`.
 */
function nameApart(items: AddressBookItem[]): AddressBookItem[] {
  const taken = new Map<string, Set<number | undefined>>()
  for (const { name, createdAt } of items) {
    const key = name.toLowerCase()
    taken.set(key, new Set(taken.get(key)).add(createdAt))
  }
  const names = new Map<AddressBookItem, string>()
  const used = new Set<string>()
  for (const item of items.toSorted(compareAge)) {
    const isShared = (taken.get(item.name.toLowerCase())?.size ?? 0) > 1
    const isFree = (name: string) =>
      !used.has(name.toLowerCase()) && (name === item.name ? !isShared : !taken.has(name.toLowerCase()))
    let { name } = item
    for (let number = isShared ? 1 : 2; !isFree(name); number += 1) {
      const end = ` ${number}`
      name = item.name.slice(0, ADDRESS_BOOK_NAME_MAX_LENGTH - end.length) + end
    }
    used.add(name.toLowerCase())
    names.set(item, name)
  }
  return items.map((item) => ({ ...item, name: names.get(item) ?? item.name }))
}

/**
 * Of one recipient's addresses, the latest comes first: a former one that is back mustn't take the name, even if another
 * phone has edited it since.
 */
const compareAge = (a: AddressBookItem, b: AddressBookItem): number =>
  (a.createdAt ?? 0) - (b.createdAt ?? 0) ||
  (b.addressChangedAt ?? 0) - (a.addressChangedAt ?? 0) ||
  (b.updatedAt ?? 0) - (a.updatedAt ?? 0) ||
  (a.address.toLowerCase() < b.address.toLowerCase() ? -1 : 1)
