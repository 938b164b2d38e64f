import type { BackgroundApi } from '@background/api/BackgroundApi'
import { hasWallets, isUnused, replaceAccountBucket } from './accountBucket'

const id = 'daily'

export async function backupDatabase({ localDb, simpleDb }: BackgroundApi): Promise<void> {
  const db = await localDb.ready
  const madeAt = Date.now()
  const isMade = await localDb.withBackup(async (backup) => {
    // The wallets were lost: this is the last copy.
    if (isUnused(db) && hasWallets(backup)) return false
    await backup.write((tx) => {
      replaceAccountBucket({ tx, from: db, to: backup })
      tx.remove({ store: 'Backup', id })
      tx.add({ store: 'Backup', record: { id, madeAt } })
    })
    return true
  })
  if (isMade) await simpleDb.appStatus.setRawData((current) => ({ ...current, lastDBBackupTime: madeAt }))
}
