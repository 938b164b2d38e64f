import { EPasswordMode } from '@shared/enums/password'
import { isPasscodeVerifyString } from '@secret/index'
import { isPasswordMarker } from '@background/dbs/local/context/checkPassword'
import type { LocalDb } from '@background/dbs/local/createLocalDb'
import { setPasswordSetStatus } from './setPasswordSetStatus'

/**
 * The database's marker decides whether a password is set, and of what kind. An app that was killed while the password
 * was set or changed may have stored something else for the screens.
 */
export async function restorePasswordStatus({ localDb }: { localDb: LocalDb }): Promise<void> {
  const { verifyString } = await localDb.getContext()
  if (!isPasswordMarker(verifyString)) return setPasswordSetStatus({ isSet: false })
  const passwordMode = isPasscodeVerifyString(verifyString) ? EPasswordMode.PASSCODE : EPasswordMode.PASSWORD
  return setPasswordSetStatus({ isSet: true, passwordMode })
}
