/*
 * Removes accounts together with what hangs on them, either one account of a known wallet or a
 * batch of ids. Both ways settle the order of the wallet's list first, then remove the Account
 * records, then take the ids out of the list, all in one write. The single removal also takes the
 * sync item and, for the imported wallet, the credentials; the batch leaves those two stores
 * alone.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { LocalDatabase, LocalDbTransaction } from '../storage/LocalDatabase'
import { txRemoveRecords } from '../storage/writeRecords'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txSettleAccountOrder } from './txSettleAccountOrder'

/** With the key of an imported account, and the phrase that it was made from. */
export async function removeAccount({
  db,
  cloudSync,
  accountId,
  walletId,
}: {
  db: LocalDatabase
  cloudSync: DatabaseCloudSync
  accountId: string
  walletId: string
}): Promise<void> {
  // The key is built from the stored account, so it has to be worked out before the write takes
  // that record away.
  const syncKey = await getSyncKey({ db, cloudSync, accountId })
  await db.write((tx) => {
    txSettleAccountOrder({ tx, walletId })
    txRemoveRecords({ tx, name: 'Account', ids: [accountId] })
    txDropFromWallet({ tx, walletId, accountIds: [accountId] })
    // An account may have no stored phrase or sync item, and that must not fail the removal. The
    // Account record above gets no such allowance.
    const left = { tx, ignoreNotFound: true }
    if (accountHelpers.isImportedWallet({ walletId })) {
      const ids = [accountId, accountHelpers.buildTonMnemonicCredentialId({ accountId })]
      txRemoveRecords({ ...left, name: 'Credential', ids })
    }
    if (syncKey) txRemoveRecords({ ...left, name: 'CloudSyncItem', ids: [syncKey] })
  })
}

/** For what is left of accounts, too: ids without a record are only dropped from their wallets. */
export async function removeAccountsByIds({ db, ids }: { db: LocalDatabase; ids: string[] }): Promise<void> {
  // Several ids of one wallet give one entry, so its order is settled and its list filtered once.
  const walletIds = new Set(ids.map((accountId) => accountHelpers.getWalletIdFromAccountId({ accountId })))
  await db.write((tx) => {
    for (const walletId of walletIds) txSettleAccountOrder({ tx, walletId })
    txRemoveRecords({ tx, name: 'Account', ids, ignoreNotFound: true })
    for (const walletId of walletIds) txDropFromWallet({ tx, walletId, accountIds: ids })
  })
}

function txDropFromWallet({
  tx,
  walletId,
  accountIds,
}: {
  tx: LocalDbTransaction
  walletId: string
  accountIds: string[]
}) {
  const wallet = tx.get({ store: 'Wallet', id: walletId })
  const removed = new Set(accountIds)
  if (wallet) wallet.accounts = wallet.accounts.filter((id) => !removed.has(id))
}

async function getSyncKey({
  db,
  cloudSync,
  accountId,
}: {
  db: LocalDatabase
  cloudSync: DatabaseCloudSync
  accountId: string
}): Promise<string | undefined> {
  const account = db.get({ store: 'Account', id: accountId })
  if (!account) return undefined
  const manager = cloudSync.syncManagers.account
  const target = await manager.buildSyncTargetByDBQuery({ dbRecord: account })
  // Without a target there is no key, and the caller then skips the sync item.
  return target && (await manager.buildSyncKeyAndPayload({ target })).key
}
