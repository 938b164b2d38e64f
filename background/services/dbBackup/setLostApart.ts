import type { BackupDatabase } from '@background/dbs/local/backup/backupDatabase'
import type { LocalDb } from '@background/dbs/local/createLocalDb'
import type { LocalDatabase } from '@background/dbs/local/storage/LocalDatabase'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { findLostSecretIds, getOwnerId, getSecretIds, replaceAccountBucket } from './accountBucket'
import { txRemoveRecords } from './txRemoveRecords'

/**
 * Puts what the daily copy alone still has into a second place, so that the next copy may take its own. Not into the same
 * one: a database that fell back gives out wallet ids a second time, and may be under another password by now. False while
 * what was lost before still waits there for the user.
 */
export async function setLostApart({
  localDb,
  db,
  backup,
}: {
  localDb: LocalDb
  db: LocalDatabase
  backup: BackupDatabase
}): Promise<boolean> {
  const lostIds = findLostSecretIds({ db, backup })
  const getSecret = (from: BackupDatabase, id: string) => from.get({ store: 'Credential', id })?.credential
  // Opened anew each time: what counts is what the disk has.
  const isApart = () =>
    localDb.withBackup(
      (apart) => lostIds.every((id) => getSecret(apart, id) === getSecret(backup, id)),
      'apart',
    )
  if (await isApart()) return true
  const lostOwners = new Set(lostIds.map(getOwnerId))
  const otherOwners = new Set(
    backup
      .getIds({ store: 'Credential' })
      .map(getOwnerId)
      .filter((id) => !lostOwners.has(id)),
  )
  const isOthers = (id: string) =>
    otherOwners.has(getOwnerId(id)) ||
    otherOwners.has(accountHelpers.getWalletIdFromAccountId({ accountId: id }))
  await localDb.withBackup(async (apart) => {
    if (getSecretIds(apart).length > 0) return
    await apart.write((tx) => {
      replaceAccountBucket({ tx, from: backup, to: apart })
      // The database has them. Here they would stay under an old password.
      txRemoveRecords({ tx, isRemoved: isOthers })
      tx.clear({ store: 'Backup' })
      for (const record of backup.getAll({ store: 'Backup' })) tx.add({ store: 'Backup', record })
    })
  }, 'apart')
  return isApart()
}
