/*
 * Reads the main context record and gives a copy, after checking the app password if one is
 * passed.
 */
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { KelvraLocalError, WrongPassword } from '@shared/errors'
import type { DBContext } from '@shared/types/dbContext'
import { ensureSensitiveTextEncoded } from '@secret/index'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { checkPassword } from './checkPassword'

export async function getContext({
  db,
  verifyPassword,
}: {
  db: LocalDatabase
  /** Fails unless this is the app password. */
  verifyPassword?: string
}): Promise<DBContext> {
  const context = db.get({ store: 'Context', id: DB_MAIN_CONTEXT_ID })
  if (!context) throw new KelvraLocalError('failed get local db context')
  // Compared with undefined, so that an empty string is checked like any other password instead of
  // skipping the check.
  if (verifyPassword !== undefined) {
    ensureSensitiveTextEncoded(verifyPassword)
    if (!(await checkPassword({ password: verifyPassword, context }))) throw new WrongPassword()
  }
  return { ...context }
}
