/*
 * Lists the stored credentials and removes given ones in a single write; nothing is decrypted
 * here.
 */
import type { DBCredential } from '@shared/types/dbCredential'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txRemoveRecords } from '../storage/writeRecords'

/**
 * Copies, so a caller who changes one leaves the stored record as it is.
 */
export const getAllCredentials = ({ db }: { db: LocalDatabase }): DBCredential[] =>
  db.getAll({ store: 'Credential' }).map((credential) => ({ ...credential }))

/** One that is gone already must not keep the others. */
export async function removeCredentials({
  db,
  credentials,
}: {
  db: LocalDatabase
  credentials: DBCredential[]
}): Promise<void> {
  // Only the ids count, so a credential is removed even if its text has changed since it was
  // listed.
  const ids = credentials.map(({ id }) => id)
  await db.write((tx) => txRemoveRecords({ tx, name: 'Credential', ids, ignoreNotFound: true }))
}
