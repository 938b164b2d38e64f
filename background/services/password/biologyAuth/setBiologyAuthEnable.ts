/*
 * Turns unlocking by finger or face on or off, where turning it on takes a passed check and a
 * cached password to copy, unless skipAuth is set.
 */
import { KelvraLocalError } from '@shared/errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { biologyAuthUtils } from './biologyAuthUtils'
import { handleBiologyAuthError } from './handleBiologyAuthError'

/** Switching it off keeps the stored copy of the password. */
export async function setBiologyAuthEnable({
  backgroundApi: { servicePassword, serviceSetting },
  enable,
  skipAuth,
}: {
  backgroundApi: BackgroundApi
  enable: boolean
  skipAuth: boolean
}): Promise<void> {
  if (enable && !skipAuth) {
    handleBiologyAuthError(await biologyAuthUtils.biologyAuthenticate())
    const password = servicePassword.getCachedPassword()
    if (!password) {
      throw new KelvraLocalError(
        'no catch password please unlock the application again or modify the password.',
      )
    }
    await biologyAuthUtils.savePassword(password)
  }
  // Comes last, so a failed check or save leaves the setting as it was.
  await serviceSetting.setBiologyAuthSwitchOn(enable)
}
