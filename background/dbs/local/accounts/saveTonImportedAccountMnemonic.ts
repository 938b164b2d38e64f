import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { writeEncrypted } from '../context/writeEncrypted'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txAddRecords } from '../storage/writeRecords'

/** The phrase that an imported account was made from. It never changes, so a stored one stays. */
export async function saveTonImportedAccountMnemonic({
  db,
  accountId,
  rs,
  password,
}: {
  db: LocalDatabase
  accountId: string
  /** Encrypted under the password. */
  rs: string
  password: string
}): Promise<void> {
  if (!accountHelpers.isImportedAccount({ accountId })) {
    throw new KelvraLocalError('saveTonMnemonic ERROR: Not a imported account')
  }
  const id = accountHelpers.buildTonMnemonicCredentialId({ accountId })
  await writeEncrypted({
    db,
    password,
    encrypt: () => rs,
    write: ({ tx, credential }) =>
      txAddRecords({ tx, name: 'Credential', records: [{ id, credential }], skipIfExists: true }),
  })
}
