import type { AddressBookItemWithNetwork } from '@background/services/addressBook/getItemsWithNetwork'
import type { TextMatch } from '@components/index'
import { compareNaturally } from '@shared/helpers/compareNaturally'
import { networkHelpers } from '@shared/networks/networkHelpers'

export type FoundItem = AddressBookItemWithNetwork & { nameMatch?: TextMatch }
export type AddressBookSection = { title: string; data: FoundItem[] }

/** An address of one EVM network is good on all of them. */
const titleOf = ({ networkId, network }: AddressBookItemWithNetwork): string =>
  networkHelpers.isEvmNetwork({ networkId }) ? 'EVM' : network.name

/** By kind of network and name: all, or those whose name or address has the text in it. */
export function buildSections({
  items,
  searchKey,
}: {
  items: readonly AddressBookItemWithNetwork[]
  searchKey: string
}): AddressBookSection[] {
  const text = searchKey.trim().toLowerCase()
  const found = items.flatMap((item): FoundItem[] => {
    if (!text) return [item]
    const start = item.name.toLowerCase().indexOf(text)
    if (start !== -1) return [{ ...item, nameMatch: { indices: [[start, start + text.length - 1]] } }]
    return item.address.toLowerCase().includes(text) ? [item] : []
  })
  const sorted = found.toSorted((a, b) => compareNaturally(a.name, b.name))
  const titles = [...new Set(found.map(titleOf))].toSorted(compareNaturally)
  return titles.map((title) => ({ title, data: sorted.filter((item) => titleOf(item) === title) }))
}
