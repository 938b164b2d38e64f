import { appStorage } from '@shared/storage/appStorage'
import { EAppSyncStorageKeys } from '@shared/storage/EAppSyncStorageKeys'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { hasLostWallets, replaceAccountBucket } from './accountBucket'

const id = 'daily'

/** False where the copy stays as it is, since it alone has some wallets. */
export async function backupDatabase({
  backgroundApi: { localDb, simpleDb },
  mayDropLost = false,
}: {
  backgroundApi: BackgroundApi
  /** The user gives up what the copy alone still has. */
  mayDropLost?: boolean
}): Promise<boolean> {
  const db = await localDb.ready
  const madeAt = Date.now()
  const isMade = await localDb.withBackup(async (backup) => {
    if (!mayDropLost && hasLostWallets({ db, backup })) return false
    await backup.write((tx) => {
      replaceAccountBucket({ tx, from: db, to: backup })
      tx.remove({ store: 'Backup', id })
      tx.add({ store: 'Backup', record: { id, madeAt } })
    })
    return true
  })
  if (!isMade) {
    // This start has overlooked that they are lost. The next one has to look at the copy.
    await simpleDb.appStatus.clearLastDBBackupTimestamp()
    return false
  }
  // Kept in other files than the database: when that one doesn't know of the copy, it has lost what came last.
  appStorage.syncStorage.set(EAppSyncStorageKeys.wallets_copied_at, madeAt)
  await simpleDb.appStatus.setRawData((current) => ({ ...current, lastDBBackupTime: madeAt }))
  return true
}
