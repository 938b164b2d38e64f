/*
 * Merges freshly fetched lists with the stored record, in the same way for `fresh` and `change`,
 * without reading or writing anything itself. An unused address that a pending payment involves
 * moves to the end of the used ones, so it isn't offered again before the fetched lists show the
 * payment.
 */
import type { BtcFreshAddress, BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'

type AddressLists = BtcFreshAddressRecord['fresh']

/** Fetched lists, with what the app derived before, and without what its own pending payments use already. */
export function mergeFreshAddresses({
  fetched,
  known,
  pendingAddresses,
}: {
  fetched: BtcFreshAddressRecord
  known: BtcFreshAddressRecord | undefined
  pendingAddresses: string[]
}): BtcFreshAddressRecord {
  const pending = new Set(pendingAddresses)
  const merge = (lists: AddressLists, knownLists: AddressLists | undefined): AddressLists => {
    // Both lists are searched, since an address may have gone from unused to used since it was
    // stored.
    const knownItems = [...(knownLists?.used ?? []), ...(knownLists?.unused ?? [])]
    const knownByPath = new Map(knownItems.map((item) => [item.path, item]))
    const keepDerived = (item: BtcFreshAddress) => {
      const { name, address, isDerivedByApp } = knownByPath.get(item.path) ?? {}
      // An earlier derivation is carried over only while the path still has the same `name`. For
      // an unknown path the fetched item stays as it is.
      return name === item.name ? { ...item, address, isDerivedByApp } : item
    }
    const unused = lists.unused.map(keepDerived)
    // Compares `name`, because `address` may be missing until a page was derived.
    const isPending = ({ name }: BtcFreshAddress) => pending.has(name)
    return {
      used: [...lists.used.map(keepDerived), ...unused.filter(isPending)],
      unused: unused.filter((item) => !isPending(item)),
    }
  }
  return {
    ...known,
    fresh: merge(fetched.fresh, known?.fresh),
    change: merge(fetched.change, known?.change),
  }
}
