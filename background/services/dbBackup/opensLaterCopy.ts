import type { LocalDb } from '@background/dbs/local/createLocalDb'
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { checkPassword } from '@background/dbs/local/context/checkPassword'
import { isUnderLaterPassword } from './formerMarkers'

/** Whether this was the password before the database fell back to a former one. */
export async function opensLaterCopy({
  localDb,
  password,
}: {
  localDb: LocalDb
  password: string
}): Promise<boolean> {
  const db = await localDb.ready
  if (!(await localDb.hasBackup())) return false
  return localDb.withBackup(async (backup) => {
    if (!isUnderLaterPassword({ db, backup })) return false
    return checkPassword({ password, context: backup.get({ store: 'Context', id: DB_MAIN_CONTEXT_ID }) })
  })
}
