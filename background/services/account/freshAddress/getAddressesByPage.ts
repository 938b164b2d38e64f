/*
 * Gives one page of an account's stored addresses and derives only those of the page that weren't
 * derived before. What was derived is written back, so a later call for the same page can do
 * without the vault. The returned page comes from the first read of the record, while the write
 * builds on a second read.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { BtcFreshAddress, BtcFreshAddressRecord } from '@shared/types/btcFreshAddress'

/** Of the addresses that an account gives away: those that were paid, or those that are next. */
type ListName = 'used' | 'unused'

type AddressPage = {
  total: number
  /** Each with its `address`. */
  items: (BtcFreshAddress & { address: string })[]
}

/** Full path to address. */
type DerivedAddresses = Record<string, string>

const setDerivedAddress = (item: BtcFreshAddress, derived: DerivedAddresses): BtcFreshAddress => {
  // An item whose path wasn't derived this time stays as it is, with any address it already had.
  const address = derived[item.path]
  return address ? { ...item, address, isDerivedByApp: true } : item
}

/**
 * An address alone isn't enough: without the mark it didn't come from the app's own derivation,
 * and is derived again.
 */
const isDerived = ({ address, isDerivedByApp }: BtcFreshAddress) => Boolean(address && isDerivedByApp)

/**
 * Goes through the whole list and not just the page, because items are matched by path and may
 * have moved to another position meanwhile. The other list under `fresh` and the rest of the
 * record stay untouched.
 */
const withDerivedAddresses = (
  { fresh, ...record }: BtcFreshAddressRecord,
  list: ListName,
  derived: DerivedAddresses,
): BtcFreshAddressRecord => ({
  ...record,
  fresh: { ...fresh, [list]: fresh[list].map((item) => setDerivedAddress(item, derived)) },
})

/** The app checks the addresses of a page by deriving them itself. */
export async function getAddressesByPage({
  backgroundApi: { serviceAccount, simpleDb },
  list,
  accountId,
  networkId,
  page,
  pageSize,
}: {
  backgroundApi: BackgroundApi
  list: ListName
  accountId: string
  networkId: string
  /** From 1. */
  page: number
  pageSize: number
}): Promise<AddressPage> {
  const nothing = { total: 0, items: [] }
  // A negative page would make `slice` count from the end of the list: page -1 of size 10 would
  // read slice(-20, -10).
  if (!accountId || page <= 0 || pageSize <= 0 || !networkHelpers.isBTCNetwork(networkId)) return nothing
  const dbAccount = await serviceAccount.getDBAccountSafe({ accountId })
  const xpubSegwit = dbAccount?.xpubSegwit || dbAccount?.xpub
  if (!dbAccount || !xpubSegwit) return nothing

  const key = { networkId, xpubSegwit }
  const record = await simpleDb.btcFreshAddress.getBTCFreshAddresses(key)
  const all = record?.fresh?.[list] ?? []
  // Page 3 of size 10 starts at index 20 and ends before 30. A page past the end has no items, but
  // `total` still gives the full length.
  const start = (page - 1) * pageSize
  const items = all.slice(start, start + pageSize)

  // Items without a path can't be derived and are shown by their `name`. If no path is left,
  // neither the vault nor a write is needed.
  const paths = items.flatMap((item) => (item.path && !isDerived(item) ? [item.path] : []))
  let derived: DerivedAddresses = {}
  if (paths.length > 0) {
    const vault = await vaultFactory.getVault({ networkId, accountId })
    derived = await vault.deriveAddressesByPaths({ dbAccount, paths })
    // Read again: the lists may have been renewed meanwhile.
    const current = await simpleDb.btcFreshAddress.getBTCFreshAddresses(key)
    // If the record has gone meanwhile, nothing is written, and the page is still returned with
    // its derived addresses.
    if (current?.fresh) {
      const value = withDerivedAddresses(current, list, derived)
      await simpleDb.btcFreshAddress.updateBTCFreshAddresses({ ...key, value })
    }
  }
  return {
    total: all.length,
    items: items
      .map((item) => setDerivedAddress(item, derived))
      .map(({ address, ...item }) => ({ ...item, address: address || item.name })),
  }
}
