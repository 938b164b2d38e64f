/*
 * Compares the owners of each address, kept as pairs of wallet id and account id, with the records
 * that still exist, and writes only where an owner is gone. With two of three owners left the
 * address keeps those two; with none left it is removed.
 */
import type { LocalDatabase } from '../storage/LocalDatabase'

/** Takes out of the index of addresses what belonged to removed wallets and accounts. */
export const removeAddressesWithoutOwner = ({ db }: { db: LocalDatabase }): Promise<void> =>
  db.write((tx) => {
    const isThere = ([walletId, ownerId]: [string, string]) =>
      db.get({ store: 'Wallet', id: walletId }) &&
      (db.get({ store: 'IndexedAccount', id: ownerId }) ?? db.get({ store: 'Account', id: ownerId }))

    for (const { id, wallets } of db.getAll({ store: 'Address' })) {
      const owners = Object.entries(wallets)
      const left = owners.filter(isThere)
      if (left.length === owners.length) continue
      const stored = tx.get({ store: 'Address', id })
      if (left.length === 0) tx.remove({ store: 'Address', id })
      else if (stored) stored.wallets = Object.fromEntries(left)
    }
  })
