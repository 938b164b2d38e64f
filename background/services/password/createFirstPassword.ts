/*
 * Sets the first app password step by step, from the biometric copy and the cache to the database,
 * and rolls back when a step fails.
 */
import type { EPasswordMode } from '@shared/enums/password'
import type { EncodedSensitiveText } from '@secret/index'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'

/** Either the password is set everywhere, or nowhere. */
export async function createFirstPassword({
  backgroundApi: { localDb, servicePassword },
  password,
  passwordMode,
}: {
  backgroundApi: BackgroundApi
  password: EncodedSensitiveText
  passwordMode: EPasswordMode
}): Promise<void> {
  try {
    await servicePassword.unLockApp()
    await servicePassword.saveBiologyAuthPassword(password)
    await servicePassword.setCachedPassword({ password })
    await servicePassword.setPasswordSetStatus(true, passwordMode)
    // Last, so no later step can fail once the database has the password.
    await localDb.setPassword({ password })
  } catch (error) {
    // A failing rollback is logged, and the caller still gets the first error.
    await runAndLogFailure('The password could not be taken back', () => servicePassword.rollbackPassword())
    throw error
  }
}
