import type { EPasswordMode } from '@shared/enums/password'
import type { EncodedSensitiveText } from '@background/secret'
import type { BackgroundApi } from '@background/api/BackgroundApi'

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
    await localDb.setPassword({ password })
  } catch (error) {
    await servicePassword.rollbackPassword()
    throw error
  }
}
