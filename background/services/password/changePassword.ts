import type { EPasswordMode } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import type { EncodedSensitiveText } from '@secret/index'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { passwordPersistAtom } from '@background/states/atoms'

/**
 * Moves all that hangs on the app password to the new one. When a step fails, all goes back to the old one: the
 * database first, as the rest follows the password that opens the credentials.
 */
export async function changePassword({
  backgroundApi,
  oldPassword,
  newPassword,
  passwordMode,
}: {
  backgroundApi: BackgroundApi
  oldPassword: EncodedSensitiveText
  newPassword: EncodedSensitiveText
  passwordMode: EPasswordMode
}): Promise<void> {
  const { localDb, serviceAddressBook, serviceMasterPassword, servicePassword, serviceV4Migration } =
    backgroundApi
  const before = await passwordPersistAtom.get()
  const moved = { database: false, previousVersion: false }
  let rollbackMasterPassword = async () => {}

  try {
    await serviceAddressBook.updateHash({ oldPassword, newPassword })
    await servicePassword.setPasswordSetStatus(true, passwordMode)
    const masterPassword = await serviceMasterPassword.updatePasscodeForMasterPassword({
      oldPasscode: oldPassword,
      newPasscode: newPassword,
    })
    rollbackMasterPassword = masterPassword.rollback
    await localDb.updatePassword({ oldPassword, newPassword })
    moved.database = true
    // This must not come sooner: a user who only shows a finger may have the old password nowhere else, and the app can
    // end before the database has moved.
    await servicePassword.saveBiologyAuthPassword(newPassword)
    // This must not come sooner: whoever takes the password expects it to open the credentials. An app that was locked
    // meanwhile stays locked.
    if (servicePassword.getCachedPassword())
      await servicePassword.setCachedPassword({ password: newPassword })
    await serviceV4Migration.updateV4Password({ oldPassword, newPassword })
    moved.previousVersion = true
    await serviceAddressBook.finishUpdateHash()
  } catch (error) {
    const back = { oldPassword: newPassword, newPassword: oldPassword }
    if (moved.database && !(await succeeds(() => localDb.updatePassword(back)))) {
      await succeeds(() => serviceAddressBook.finishUpdateHash())
      const stuck = new KelvraLocalError(
        'The new password is in effect, but not all data could be moved to it.',
      )
      stuck.cause = error
      throw stuck
    }
    if (moved.previousVersion) await succeeds(() => serviceV4Migration.updateV4Password(back))
    await succeeds(() => serviceAddressBook.rollback(oldPassword))
    await succeeds(() => servicePassword.rollbackPassword(oldPassword))
    await succeeds(() => servicePassword.setPasswordSetStatus(before.isPasswordSet, before.passwordMode))
    await succeeds(rollbackMasterPassword)
    throw error
  }
}

/** One step back that fails must not keep the others from being taken. */
async function succeeds(step: () => Promise<unknown>): Promise<boolean> {
  try {
    await step()
    return true
  } catch {
    return false
  }
}
