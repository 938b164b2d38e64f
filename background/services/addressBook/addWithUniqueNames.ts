import { wait } from '@shared/helpers/timingHelpers'
import { foldAddressCase } from '@shared/networks/foldAddressCase'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import { isSameText } from './findItemProblem'

/** Leaves out addresses that are known. A name that is taken gets the time behind it, another one for each. */
export async function addWithUniqueNames({
  items,
  newItems,
}: {
  items: AddressBookItem[]
  newItems: AddressBookItem[]
}): Promise<AddressBookItem[]> {
  const addresses = new Set(items.map(foldAddressCase))
  const names = new Set(items.map(({ name }) => name.toLowerCase()))
  const all = [...items]
  for (const item of newItems) {
    if (addresses.has(foldAddressCase(item)) || items.some((known) => hasMoved({ known, item }))) continue
    let { name } = item
    if (names.has(name.toLowerCase())) {
      // The wait is what makes the times differ.
      await wait(5)
      name = `${name} (${Date.now()})`
    }
    all.push({ ...item, name })
    addresses.add(foldAddressCase(item))
    names.add(name.toLowerCase())
  }
  return all
}

/** Whether this is somebody whose address was changed here since. */
const hasMoved = ({ known, item }: Record<'known' | 'item', AddressBookItem>): boolean =>
  item.createdAt !== undefined &&
  item.createdAt === known.createdAt &&
  isSameText(item.name, known.name) &&
  (known.addressChangedAt ?? 0) > (item.addressChangedAt ?? 0)
