/*
 * Checks one entry against the rest of the book and returns the first broken rule as a message, or
 * undefined if there is none.
 */
import { ADDRESS_BOOK_NAME_MAX_LENGTH } from '@shared/constants/addressBook'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { AddressBookItem } from '@shared/types/addressBookItem'

type Entry = Partial<Pick<AddressBookItem, 'id'>> & Pick<AddressBookItem, 'name' | 'address' | 'networkId'>

export const isSameText = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase()

/** Why an entry can't stand among the others. Its own former self is none of them. */
export function findItemProblem({
  items,
  item,
}: {
  items: readonly AddressBookItem[]
  item: Entry
}): string | undefined {
  // An entry without an id is compared with all items.
  const others = items.filter(({ id }) => id !== item.id)
  if (item.name.length > ADDRESS_BOOK_NAME_MAX_LENGTH) return 'Name is too long'
  // The entry's own network decides how the addresses compare; the other's isn't passed on.
  if (others.some(({ address }) => isSameAddress({ ...item, other: address }))) return 'Address already exist'
  if (others.some(({ name }) => isSameText(name, item.name))) return 'Name already exist'
  return undefined
}
