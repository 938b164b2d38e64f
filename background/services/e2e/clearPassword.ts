import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'

/** Refuses while anything lies under it, which nobody could open any more. */
export async function clearPassword({
  serviceAddressBook,
  serviceMasterPassword,
  servicePassword,
}: BackgroundApi): Promise<void> {
  if ((await serviceAddressBook.getItems()).length > 0) {
    throw new KelvraLocalError('The address book is protected by the password: clear it first')
  }
  await servicePassword.removePassword()
  await serviceMasterPassword.clearLocalMasterPassword()
}
