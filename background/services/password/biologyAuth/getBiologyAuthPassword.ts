import { BiologyAuthFailed, KelvraLocalError } from '@shared/errors'
import type { EncodedSensitiveText } from '@secret/index'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { biologyAuthUtils } from './biologyAuthUtils'
import { handleBiologyAuthError } from './handleBiologyAuthError'

/** The password of a user who shows a finger or the face. Where that can't work any more, it is switched off. */
export async function getBiologyAuthPassword({
  backgroundApi,
}: {
  backgroundApi: BackgroundApi
}): Promise<EncodedSensitiveText> {
  const switchOff = () => backgroundApi.servicePassword.setBiologyAuthEnable(false)
  if (!(await biologyAuthUtils.isSupportBiologyAuth())) {
    await switchOff()
    throw new KelvraLocalError('biologyAuth not support')
  }
  handleBiologyAuthError(await biologyAuthUtils.biologyAuthenticate())
  try {
    return await biologyAuthUtils.getPassword()
  } catch {
    await switchOff()
    throw new BiologyAuthFailed()
  }
}
