/*
 * Takes the records whose ids the caller picks out of four stores, all within the transaction that
 * it is handed.
 */
import type { WriteTransaction } from '@platform/ports/objectDatabase'
import type { AccountBucketRecords } from '@background/dbs/local/backup/AccountBucketRecords'

const stores = ['Credential', 'Account', 'IndexedAccount', 'Wallet'] as const

/** Of wallets and accounts, from a copy. */
export function txRemoveRecords({
  tx,
  isRemoved,
}: {
  tx: WriteTransaction<AccountBucketRecords>
  isRemoved: (id: string) => boolean
}): void {
  for (const store of stores) {
    // `filter` makes a list of its own before the first removal, so removing doesn't shift what is
    // being walked through.
    for (const id of tx.getIds({ store }).filter(isRemoved)) tx.remove({ store, id })
  }
  for (const id of tx.getIds({ store: 'Wallet' })) {
    const wallet = tx.get({ store: 'Wallet', id })
    if (wallet?.accounts.some(isRemoved))
      wallet.accounts = wallet.accounts.filter((accountId) => !isRemoved(accountId))
  }
}
