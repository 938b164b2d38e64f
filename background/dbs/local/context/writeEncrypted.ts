import type { LocalDatabase, LocalDbTransaction } from '../storage/LocalDatabase'
import { txEnsurePasswordUnchanged } from './txContext'
import { verifyPassword } from './verifyPassword'

/**
 * The one way to store a secret. Encryption takes place before the write lock is taken; if the password is changed
 * meanwhile, this fails and writes nothing, as the secret could never be read again.
 */
export async function writeEncrypted<Result>({
  db,
  password,
  encrypt,
  write,
}: {
  db: LocalDatabase
  password: string
  /** Under the same password. */
  encrypt: () => string | Promise<string>
  write: (args: { tx: LocalDbTransaction; credential: string }) => Result | Promise<Result>
}): Promise<Result> {
  const { verifyString } = await verifyPassword({ db, password })
  const credential = await encrypt()
  return db.write((tx) => {
    txEnsurePasswordUnchanged({ tx, verifyString })
    return write({ tx, credential })
  })
}
