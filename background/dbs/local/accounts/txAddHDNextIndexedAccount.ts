/*
 * Adds the next indexed account of a wallet and moves the wallet's counter past it. The search
 * starts at the stored counter; the counter is raised only after txAddIndexedAccount has
 * succeeded.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txAddIndexedAccount } from './txAddIndexedAccount'

/** The next number is above all that were ever used, also by accounts that were removed. */
export async function txAddHDNextIndexedAccount({
  tx,
  cloudSync,
  walletId,
  onlyAddFirst = false,
  skipServerSyncFlow,
}: {
  tx: LocalDbTransaction
  cloudSync: DatabaseCloudSync
  walletId: string
  /** Whatever else there is. */
  onlyAddFirst?: boolean
  skipServerSyncFlow?: boolean
}): Promise<{ nextIndex: number; indexedAccountId: string }> {
  // The live record, not a copy: the assignment to nextIds at the end is what changes the wallet.
  const { nextIds } = getLiveRecord({ tx, name: 'Wallet', id: walletId })
  const { accountHdIndex = 0 } = nextIds
  const idOf = (index: number) => accountHelpers.buildIndexedAccountId({ walletId, index })
  let nextIndex = onlyAddFirst ? 0 : accountHdIndex
  // With a counter of 3 and accounts 3 and 4 present, this stops at 5, and the counter becomes 6.
  while (!onlyAddFirst && tx.get({ store: 'IndexedAccount', id: idOf(nextIndex) })) nextIndex += 1

  await txAddIndexedAccount({
    tx,
    cloudSync,
    walletId,
    indexes: [nextIndex],
    skipIfExists: true,
    skipServerSyncFlow,
  })
  // With onlyAddFirst the index is 0, so a counter of 5 stays 5 instead of falling back to 1.
  nextIds.accountHdIndex = Math.max(accountHdIndex, nextIndex + 1)
  return { nextIndex, indexedAccountId: idOf(nextIndex) }
}
