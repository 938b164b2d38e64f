/*
 * Checks a password against the stored context. A password that was never set is told apart first,
 * with PasswordNotSet; only then does getContext check the given one.
 */
import { PasswordNotSet } from '@shared/errors'
import type { DBContext } from '@shared/types/dbContext'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { isPasswordMarker } from './checkPassword'
import { getContext } from './getContext'

/** Gives the context that the password was right for. */
export async function verifyPassword({
  db,
  password,
}: {
  db: LocalDatabase
  password: string
}): Promise<DBContext> {
  const { verifyString } = await getContext({ db })
  if (!isPasswordMarker(verifyString)) throw new PasswordNotSet()
  return getContext({ db, verifyPassword: password })
}
