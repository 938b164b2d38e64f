import { wait } from '@shared/helpers/timingHelpers'
import type { AddressBookItem } from '@shared/types/addressBookItem'

/** Leaves out addresses that are known. A name that is taken gets the time behind it, another one for each. */
export async function addWithUniqueNames({
  items,
  newItems,
}: {
  items: AddressBookItem[]
  newItems: AddressBookItem[]
}): Promise<AddressBookItem[]> {
  const addresses = new Set(items.map(({ address }) => address.toLowerCase()))
  const names = new Set(items.map(({ name }) => name.toLowerCase()))
  const all = [...items]
  for (const item of newItems) {
    if (addresses.has(item.address.toLowerCase())) continue
    let { name } = item
    if (names.has(name.toLowerCase())) {
      // oxlint-disable-next-line no-await-in-loop -- the wait is what makes the times differ
      await wait(5)
      name = `${name} (${Date.now()})`
    }
    all.push({ ...item, name })
    addresses.add(item.address.toLowerCase())
    names.add(name.toLowerCase())
  }
  return all
}
