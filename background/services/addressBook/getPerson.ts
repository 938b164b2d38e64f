import { foldAddressCase } from '@shared/networks/foldAddressCase'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { getRecipientKey } from './getRecipientKey'

type Entry = Pick<AddressBookItem, 'networkId' | 'address' | 'createdAt' | 'firstAddress'>

/** Stays the same under a new name and address. Imported people share their `createdAt`, but no first address. */
export const getPerson = (entry: Entry): string => {
  const { createdAt = getRecipientKey(entry), firstAddress = foldAddressCase(entry) } = entry
  return `${createdAt} ${firstAddress}`
}
