/*
 * Checks orphan candidates against the local database within one transaction and removes those
 * that still lack a wallet or an indexed account. Indexed accounts go first, because the check of
 * the accounts builds on which of them are left. The stored values follow last, for ids that no
 * longer have a record.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { EIndexedDBBucketNames } from '@background/dbs/local/records/EIndexedDBBucketNames'
import { ELocalDBStoreNames } from '@background/dbs/local/records/ELocalDBStoreNames'
import type { BackgroundApi } from '../../api/BackgroundApi'

export type OrphanedAccounts = {
  accountsRemoved: DBAccount[]
  indexedAccountsRemoved: DBIndexedAccount[]
}

const { Account, IndexedAccount, Wallet } = ELocalDBStoreNames

/**
 * Removes the records and their known values. The lists may be old: what has its wallet back stays, and so does what
 * belongs to a hidden wallet that waits for its passphrase.
 */
export async function removeOrphanedAccounts({
  backgroundApi: { localDb, simpleDb },
  accountsRemoved,
  indexedAccountsRemoved,
}: OrphanedAccounts & { backgroundApi: BackgroundApi }): Promise<void> {
  await localDb.withTransaction(EIndexedDBBucketNames.account, async (tx) => {
    const walletIds = new Set(tx.getIds({ store: Wallet }))
    for (const { id, walletId } of indexedAccountsRemoved) {
      if (!walletIds.has(walletId)) tx.remove({ store: IndexedAccount, id })
    }
    // Read after the loop above, so that accounts of an indexed account removed there lose their
    // hold too.
    const indexedAccountIds = new Set(tx.getIds({ store: IndexedAccount }))
    for (const { id, indexedAccountId } of accountsRemoved) {
      const hasWallet = walletIds.has(accountHelpers.getWalletIdFromAccountId({ accountId: id }))
      // An account without an indexed account needs only its wallet.
      const hasIndexedAccount = !indexedAccountId || indexedAccountIds.has(indexedAccountId)
      if (!hasWallet || !hasIndexedAccount) tx.remove({ store: Account, id })
    }

    // A listed id whose record was spared, like 'hd-3--m/0' once 'hd-3' is back, drops out here
    // and keeps its value.
    const ids = [...accountsRemoved, ...indexedAccountsRemoved]
      .map(({ id }) => id)
      .filter((id) => !tx.get({ store: Account, id }) && !tx.get({ store: IndexedAccount, id }))
    await simpleDb.accountValue.removeRows(ids)
  })
}
