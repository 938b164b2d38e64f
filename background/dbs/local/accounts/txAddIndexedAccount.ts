/*
 * Turns a list of indexes into indexed accounts of one wallet, within the caller's transaction.
 * The records are built first and then split: those with a given name hand over their sync items
 * directly, the others go through txCreateSynced, where a synced name can replace the default. The
 * write passed to txCreateSynced stores both groups at once, and the result is read back from the
 * transaction afterwards.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import { copyRecord } from '../storage/copyRecord'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { txAddRecords } from '../storage/writeRecords'
import { buildSyncItems } from '../syncItems/buildSyncItems'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txAddAndUpdateSyncItems } from '../syncItems/txAddAndUpdateSyncItems'
import { txCreateSynced } from '../syncItems/txCreateSynced'
import { buildIndexedAccountIdHash } from './buildIndexedAccountIdHash'

export type NewIndexedAccounts = {
  walletId: string
  indexes: number[]
  /** By index, for those that are new. */
  names?: Record<number, string>
  /** Otherwise one that exists fails. */
  skipIfExists?: boolean
}

/** Gives the records of all indexes, in their order. */
export async function txAddIndexedAccount({
  tx,
  cloudSync,
  walletId,
  indexes,
  names = {},
  skipIfExists = false,
  skipServerSyncFlow,
}: NewIndexedAccounts & {
  tx: LocalDbTransaction
  cloudSync: DatabaseCloudSync
  skipServerSyncFlow?: boolean
}): Promise<DBIndexedAccount[]> {
  const wallet = copyRecord(getLiveRecord({ tx, name: 'Wallet', id: walletId }))
  const dbDevice = tx.get({ store: 'Device', id: wallet.associatedDevice ?? '' })
  const idOf = (index: number) => accountHelpers.buildIndexedAccountId({ walletId, index })
  const isMissing = (index: number) => !tx.get({ store: 'IndexedAccount', id: idOf(index) })
  // With skipIfExists, the indexes 0, 0 and 1 come down to a single 0 if 1 is stored already.
  // Without it the list goes on as given, so that an existing index is not quietly dropped.
  const newIndexes = skipIfExists ? [...new Set(indexes)].filter(isMissing) : indexes
  const records = await Promise.all(
    newIndexes.map((index) => buildRecord({ wallet, id: idOf(index), index, name: names[index] })),
  )
  const manager = cloudSync.syncManagers.indexedAccount
  // As for other accounts: a name that is given now is newer than whatever was synced.
  const items = await buildSyncItems({ manager, dbRecords: records.filter(({ index }) => names[index]) })
  await txAddAndUpdateSyncItems({ tx, cloudSync, items, skipUploadToServer: skipServerSyncFlow })
  const unnamed = records.filter(({ index }) => !names[index])
  await txCreateSynced({
    tx,
    manager,
    skipServerSyncFlow,
    creations: unnamed.map((record) => ({
      target: {
        dataType: EVudadCloudSyncDataType.IndexedAccount,
        targetId: record.id,
        wallet,
        dbDevice,
        indexedAccount: record,
      },
      hasDefaultName: true,
      // Changes the same object that is in records, so a name taken over before the write is
      // stored with it. An empty name keeps the default.
      takeOver: ({ name }) => Object.assign(record, { name: name || record.name }),
    })),
    // Stores the named records too, although only the unnamed ones are among the creations.
    write: async () => txAddRecords({ tx, name: 'IndexedAccount', records }),
  })
  // Goes by the requested indexes, not the new ones, so accounts that were skipped are in the
  // result as well. Copies keep callers off the live records.
  return indexes.map((index) => copyRecord(getLiveRecord({ tx, name: 'IndexedAccount', id: idOf(index) })))
}

/**
 * Default names count from one: index 0 asks for the name of account 1. An empty name counts as
 * none.
 */
const buildRecord = async ({
  wallet,
  id,
  index,
  name = '',
}: {
  wallet: DBWallet
  id: string
  index: number
  name?: string
}): Promise<DBIndexedAccount> => ({
  id,
  idHash: await buildIndexedAccountIdHash({
    indexedAccountId: id,
    firstEvmAddress: wallet.firstEvmAddress,
    index,
  }),
  walletId: wallet.id,
  name: name || accountHelpers.buildBaseAccountName({ nextAccountId: index + 1 }),
  index,
})
