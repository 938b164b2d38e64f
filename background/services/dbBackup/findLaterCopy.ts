/*
 * Offers the daily copy for restoring when the open database is back under a password marker that
 * this copy lists among its former ones.
 */
import type { LocalDb } from '@background/dbs/local/createLocalDb'
import { isReplaceable } from './accountBucket'
import type { LostWallets } from './findLostWallets'
import { isUnderLaterPassword } from './formerMarkers'

/** For who has forgotten the password to which the database fell back. */
export async function findLaterCopy({ localDb }: { localDb: LocalDb }): Promise<LostWallets | undefined> {
  // Without an open database there is no marker to compare, so a failed opening gives undefined
  // here instead of an error.
  const db = await localDb.ready.catch(() => undefined)
  if (!db || !(await localDb.hasBackup())) return undefined
  return localDb.withBackup((backup) => {
    const [made] = backup.getAll({ store: 'Backup' })
    const isLater = isUnderLaterPassword({ db, backup }) && isReplaceable({ db, backup, isCopyDue: false })
    return made && isLater ? { madeAt: made.madeAt, place: 'daily' } : undefined
  })
}
