/*
 * Rewrites the ids of a wallet's network accounts so that they belong to another wallet, and
 * merges an account into its twin where the target has one already. The address records, which
 * name an account for each wallet, follow afterwards.
 */
import type { LocalDbTransaction } from '@background/dbs/local/storage/LocalDatabase'
import { setGivenFields } from '@background/dbs/local/storage/setGivenFields'
import { SEPERATOR } from '@shared/constants/idSeparator'

/** The accounts on networks and what is known of their addresses. */
export function txMoveAccounts({
  tx,
  fromWalletId,
  toWalletId,
}: {
  tx: LocalDbTransaction
  fromWalletId: string
  toWalletId: string
}): void {
  // The separator belongs to the test: without it, hd-1 would also take the accounts of hd-10.
  const isMoved = (id: string) => id.startsWith(fromWalletId + SEPERATOR)
  const toNewId = (id: string) => (isMoved(id) ? toWalletId + id.slice(fromWalletId.length) : id)

  for (const account of tx.getAll({ store: 'Account' }).filter(({ id }) => isMoved(id))) {
    const indexedAccountId = account.indexedAccountId && toNewId(account.indexedAccountId)
    const moved = { ...account, id: toNewId(account.id), indexedAccountId }
    const kept = tx.get({ store: 'Account', id: moved.id })
    tx.remove({ store: 'Account', id: account.id })
    if (!kept) {
      tx.add({ store: 'Account', record: moved })
      continue
    }
    // Either may have been used on networks that the other wasn't.
    const addresses = { ...moved.addresses, ...kept.addresses }
    Object.assign(kept, setGivenFields(moved, kept), { addresses })
  }

  for (const { wallets } of tx.getAll({ store: 'Address' })) {
    const owner = wallets[fromWalletId]
    if (!owner) continue
    // An entry that the target wallet already has stays; the old one goes in either case.
    wallets[toWalletId] ??= toNewId(owner)
    delete wallets[fromWalletId]
  }
}
