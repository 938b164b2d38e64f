import type { BackupDatabase } from '@background/dbs/local/backup/backupDatabase'
import type { LocalDb } from '@background/dbs/local/createLocalDb'
import { findLostSecretIds } from './accountBucket'

const stores = ['Credential', 'Account', 'IndexedAccount', 'Wallet'] as const

export async function removeFromBackup({
  localDb,
  findRemoved,
  mayHaveLastCopy,
}: {
  localDb: LocalDb
  /** By their ids in the copy. */
  findRemoved: (backup: BackupDatabase) => (id: string) => boolean
  /** Counts where the copy can't be opened, as on a full disk. */
  mayHaveLastCopy: boolean
}): Promise<void> {
  if (!(await localDb.hasBackup())) return
  const db = await localDb.ready
  let hasLastCopy = mayHaveLastCopy
  try {
    await localDb.withBackup(async (backup) => {
      const isRemoved = findRemoved(backup)
      hasLastCopy = !findLostSecretIds({ db, backup }).every(isRemoved)
      await backup.write((tx) => {
        for (const store of stores) {
          for (const id of backup.getIds({ store }).filter(isRemoved)) tx.remove({ store, id })
        }
        for (const { id, accounts } of backup.getAll({ store: 'Wallet' })) {
          const wallet = accounts.some(isRemoved) && tx.get({ store: 'Wallet', id })
          if (wallet) wallet.accounts = accounts.filter((accountId) => !isRemoved(accountId))
        }
      })
    })
  } catch (error) {
    // Even a full disk lets go of the whole copy.
    if (!hasLastCopy) await localDb.removeBackup()
    throw error
  }
}
