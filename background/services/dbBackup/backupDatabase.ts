import { appStorage } from '@shared/storage/appStorage'
import { EAppSyncStorageKeys } from '@shared/storage/EAppSyncStorageKeys'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { findLostSecretIds, hasLostWallets, isReplaceable, replaceAccountBucket } from './accountBucket'
import { listFormerMarkers } from './formerMarkers'
import { isCopyDue } from './isCopyDue'
import { setLostApart } from './setLostApart'

const id = 'daily'

/** False where the copy stays as it is: it alone has some wallets, and the next start offers to bring all of it back. */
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
    if (!mayDropLost && hasLostWallets({ db, backup })) {
      if (isReplaceable({ db, backup, isCopyDue: await isCopyDue({ simpleDb }) })) return false
      if (!(await setLostApart({ localDb, db, backup }))) return false
    }
    const formerMarkers = listFormerMarkers({ db, backup })
    await backup.write((tx) => {
      replaceAccountBucket({ tx, from: db, to: backup })
      tx.remove({ store: 'Backup', id })
      tx.add({ store: 'Backup', record: { id, madeAt, formerMarkers } })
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
  await runAndLogFailure('Wallets that are back stay in a second copy for a day', async () => {
    if (!(await localDb.hasBackup('apart'))) return
    const isBack = await localDb.withBackup(
      (apart) => findLostSecretIds({ db, backup: apart }).length === 0,
      'apart',
    )
    if (isBack) await localDb.removeBackup('apart')
  })
  return true
}
