/*
 * Collects the derivation paths of the addresses that have to sign, from the cheapest source to
 * the dearest. The coins to be spent come first, then the two addresses that the account itself
 * knows, and the full coin list is fetched only if something is still missing. An address that is
 * found nowhere is left out without an error.
 */
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { BtcPathEntry, BtcSignExtraInfo } from '../../base/core/types'

type KnownAddress = { address?: string; path?: string }

/** Where the addresses that are signed for stand in the account. */
export async function findAddressPaths({
  addresses,
  account,
  coins,
  fetchCoins,
}: {
  addresses: readonly string[]
  account: NetworkAccount
  /** What is to be spent. */
  coins: readonly KnownAddress[]
  /** All of the account's. Asked only for an address that is found nowhere else. */
  fetchCoins: () => Promise<readonly KnownAddress[]>
}): Promise<Pick<BtcSignExtraInfo, 'addressToPath' | 'pathToAddresses'> & { relPaths: string[] }> {
  const { address, path: accountPath, addressDetail } = account
  const wanted = new Set([...addresses, address])
  const entries = new Map<string, BtcPathEntry>()
  const add = (known: KnownAddress) => {
    // The first entry for a path wins, so later sources can't replace it.
    if (!known.path || !known.address || !wanted.has(known.address) || entries.has(known.path)) return
    // The last two steps are branch and index: `m/84'/0'/0'/1/3` gives `1/3`.
    const relPath = known.path.split('/').slice(-2).join('/')
    entries.set(known.path, { address: known.address, relPath, fullPath: known.path })
  }
  const firstAddress = addressDetail.masterAddress || address
  wanted.add(firstAddress)
  for (const coin of coins) add(coin)
  add({ address: firstAddress, path: `${accountPath}/${buildUtxoAddressRelPath()}` })
  add({ address, path: addressDetail.receiveAddressPath })

  const found = new Set(Array.from(entries.values(), (entry) => entry.address))
  // The account's own addresses are wanted too, so one of them without a path also leads to the
  // fetch.
  if ([...wanted].some((candidate) => !found.has(candidate))) {
    for (const coin of await fetchCoins()) add(coin)
  }
  return {
    relPaths: [...new Set(Array.from(entries.values(), ({ relPath }) => relPath))],
    pathToAddresses: Object.fromEntries(entries),
    addressToPath: Object.fromEntries(Array.from(entries.values(), (entry) => [entry.address, { ...entry }])),
  }
}
