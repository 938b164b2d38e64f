import type { BackupDatabase, BackupPlace } from '@background/dbs/local/backup/backupDatabase'
import type { LocalDb } from '@background/dbs/local/createLocalDb'
import { findLostSecretIds } from './accountBucket'
import { txRemoveRecords } from './txRemoveRecords'

export async function removeFromBackup({
  localDb,
  place,
  findRemoved,
  mayHaveLastCopy,
}: {
  localDb: LocalDb
  place: BackupPlace
  /** By their ids in the copy. */
  findRemoved: (backup: BackupDatabase) => (id: string) => boolean
  /** Counts where the copy can't be opened, as on a full disk. */
  mayHaveLastCopy: boolean
}): Promise<void> {
  if (!(await localDb.hasBackup(place))) return
  const db = await localDb.ready
  let hasLastCopy = mayHaveLastCopy
  try {
    await localDb.withBackup(async (backup) => {
      const isRemoved = findRemoved(backup)
      hasLastCopy = !findLostSecretIds({ db, backup }).every(isRemoved)
      await backup.write((tx) => txRemoveRecords({ tx, isRemoved }))
    }, place)
  } catch (error) {
    // Even a full disk lets go of the whole copy, but not of what was lost.
    if (place === 'daily' && !hasLastCopy) await localDb.removeBackup()
    throw error
  }
}
