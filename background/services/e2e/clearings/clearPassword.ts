/*
 * Takes the password away once neither the address book nor a wallet depends on it. Both checks
 * come before the first change, and the password's own state is rolled back only after the
 * database write has gone through.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { DEFAULT_VERIFY_STRING } from '@shared/constants/localDb'
import { KelvraLocalError } from '@shared/errors'

/** Refuses while anything lies under it, which nobody could open any more. */
export async function clearPassword({
  localDb,
  serviceAddressBook,
  serviceMasterPassword,
  servicePassword,
}: BackgroundApi): Promise<void> {
  if ((await serviceAddressBook.getItems()).length > 0) {
    throw new KelvraLocalError('The address book is protected by the password: clear it first')
  }
  const db = await localDb.ready
  // Credentials are counted in the same transaction that resets the verify string, so none can be
  // added between the two. The throw leaves the transaction before the string is changed.
  await db.write((tx) => {
    if (tx.count({ store: 'Credential' }) > 0) {
      throw new KelvraLocalError('Wallets are protected by the password: clear them first')
    }
    return localDb.txUpdateContextVerifyString({ tx, verifyString: DEFAULT_VERIFY_STRING })
  })
  await servicePassword.rollbackPassword()
  await serviceMasterPassword.clearLocalMasterPassword()
}
