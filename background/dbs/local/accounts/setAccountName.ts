/*
 * Gives an indexed account or a single account a new name and hands over the matching sync items
 * in the same write. The items are built first, from copies that already carry the new name, so
 * the stored records stay as they are until the transaction runs. Inside it the duplicate check
 * comes before the writes, so that a taken name stops them.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txUpdateRecords } from '../storage/writeRecords'
import { buildSyncItems } from '../syncItems/buildSyncItems'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txAddAndUpdateSyncItems } from '../syncItems/txAddAndUpdateSyncItems'
import { ensureAccountNameNotDuplicate } from './ensureAccountNameNotDuplicate'

type Renaming = {
  db: LocalDatabase
  cloudSync: DatabaseCloudSync
  indexedAccountId?: string
  accountId?: string
  name: string
}

export async function setAccountName({
  shouldCheckDuplicate = false,
  skipSaveLocalSyncItem = false,
  ...renaming
}: Renaming & { shouldCheckDuplicate?: boolean; skipSaveLocalSyncItem?: boolean }): Promise<void> {
  const { db, cloudSync, indexedAccountId, accountId, name } = renaming
  // The duplicate check takes a single id as the one being renamed, so two are refused here.
  // Without the check both may be given, and both records get the name.
  if (name && shouldCheckDuplicate && indexedAccountId && accountId) {
    throw new KelvraLocalError(
      'ensureAccountNameNotDuplicate ERROR: indexedAccountId and accountId should not be set at the same time',
    )
  }
  const items = skipSaveLocalSyncItem ? [] : await buildItems(renaming)
  await db.write(async (tx) => {
    if (name && shouldCheckDuplicate) {
      const id = indexedAccountId || accountId
      const walletId = accountHelpers.getWalletIdFromAccountId({ accountId: id })
      ensureAccountNameNotDuplicate({ db, walletId, name, selfAccountOrIndexedAccountId: id })
    }
    await txAddAndUpdateSyncItems({ tx, cloudSync, items })
    // An empty name renames nothing, though the sync items, which then carry the present name,
    // have been handed over by now.
    if (!name) return
    const updater = <Named extends object>(record: Named) => Object.assign(record, { name })
    // An id that wasn't given becomes an empty list, so its store is left alone.
    const indexedAccountIds = indexedAccountId ? [indexedAccountId] : []
    await txUpdateRecords({ tx, name: 'IndexedAccount', ids: indexedAccountIds, updater })
    await txUpdateRecords({ tx, name: 'Account', ids: accountId ? [accountId] : [], updater })
  })
}

/** One item: an indexed account's name counts for its accounts, too. */
async function buildItems({
  db,
  cloudSync,
  indexedAccountId = '',
  accountId = '',
  name,
}: Renaming): Promise<DBCloudSyncItem[]> {
  const { syncManagers } = cloudSync
  const indexedAccount = db.get({ store: 'IndexedAccount', id: indexedAccountId })
  // When both ids are given, the indexed account wins and the account gets no item of its own.
  if (indexedAccount) {
    const dbRecords = [{ ...indexedAccount, name: name || indexedAccount.name }]
    return buildSyncItems({ manager: syncManagers.indexedAccount, dbRecords })
  }
  const account = db.get({ store: 'Account', id: accountId })
  const dbRecords = account ? [{ ...account, name: name || account.name }] : []
  return buildSyncItems({ manager: syncManagers.account, dbRecords })
}
