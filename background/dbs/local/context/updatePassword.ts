/*
 * Sets the first password or changes an existing one. The old password is verified and the new
 * marker made before the transaction; inside it the marker is compared again, the credentials are
 * moved, and the new marker is written last.
 */
import { KelvraLocalError, PasswordAlreadySetFailed } from '@shared/errors'
import { encryptVerifyString } from '@secret/index'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { isPasswordMarker } from './checkPassword'
import { getContext } from './getContext'
import { txEnsurePasswordUnchanged, txUpdateContextVerifyString } from './txContext'
import { txUpdateAllCredentialsPassword } from './txUpdateAllCredentialsPassword'
import { verifyPassword } from './verifyPassword'

/** All credentials move to the new password, or none. The first password, in create mode, has no old one. */
export async function updatePassword({
  db,
  oldPassword,
  newPassword,
  isCreateMode = false,
}: {
  db: LocalDatabase
  oldPassword?: string
  newPassword: string
  isCreateMode?: boolean
}): Promise<void> {
  if (!oldPassword && !isCreateMode) {
    throw new KelvraLocalError('changePassword ERROR: oldPassword is required')
  }
  const { verifyString } = oldPassword
    ? await verifyPassword({ db, password: oldPassword })
    : await getContext({ db })
  // Without an old password nothing would be re-encrypted, so an existing password must stop the
  // call here.
  if (!oldPassword && isPasswordMarker(verifyString)) throw new PasswordAlreadySetFailed()

  const newVerifyString = await encryptVerifyString({ password: newPassword })
  await db.write(async (tx) => {
    // When two first passwords are set at once, both calls read the same marker above; the second
    // to write finds another one and fails.
    txEnsurePasswordUnchanged({ tx, verifyString })
    if (oldPassword) await txUpdateAllCredentialsPassword({ tx, oldPassword, newPassword })
    await txUpdateContextVerifyString({ tx, verifyString: newVerifyString })
  })
}
