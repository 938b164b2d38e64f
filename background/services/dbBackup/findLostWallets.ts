import { errorHelpers } from '@shared/errors/errorHelpers'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BackupPlace } from '@background/dbs/local/backup/backupDatabase'
import { hasLostWallets, hasWallets, isReplaceable, isUnused } from './accountBucket'
import { isCopyDue } from './isCopyDue'

/** `madeAt`: the time of the copy, in milliseconds. */
export type LostWallets = { madeAt: number; place: BackupPlace }

/** Another tab has it, a newer app made it, or opening it needs more space than is left. */
const intactCodes = ['inUse', 'takenOver', 'newerVersion', 'storageFull']

/**
 * What the copy could bring back in place of the whole database. A reset and a removal reach the copy first: what it alone
 * still has was lost.
 */
export async function findLostWallets({
  localDb,
  simpleDb,
}: Pick<BackgroundApi, 'localDb' | 'simpleDb'>): Promise<LostWallets | undefined> {
  const db = await localDb.ready.catch((error: unknown) => {
    const { code } = errorHelpers.toPlainErrorObject(error)
    return intactCodes.includes(String(code)) ? 'intact' : 'broken'
  })
  if (db === 'intact') return undefined
  const findIn = async (place: BackupPlace): Promise<LostWallets | undefined> => {
    if (!(await localDb.hasBackup(place))) return undefined
    return localDb.withBackup(async (backup) => {
      const [made] = backup.getAll({ store: 'Backup' })
      const isLost =
        // What lies apart is less than what the database had.
        db === 'broken' || (place === 'apart' && isUnused(db))
          ? hasWallets(backup)
          : place === 'daily' &&
            hasLostWallets({ db, backup }) &&
            isReplaceable({ db, backup, isCopyDue: await isCopyDue({ simpleDb }) })
      return made && isLost ? { madeAt: made.madeAt, place } : undefined
    }, place)
  }
  return (await findIn('daily')) ?? findIn('apart')
}
