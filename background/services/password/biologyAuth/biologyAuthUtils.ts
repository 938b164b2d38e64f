/*
 * Ties the biometric check and the stored password copy to the platform, with a key read from the
 * settings at each sealing or unsealing.
 */
import { platform } from '@platform/index'
import { encodeKeyPrefix } from '@secret/index'
import { settingsPersistAtom } from '@background/states/atoms'
import { createBiologyAuthUtils } from './createBiologyAuthUtils'

export const biologyAuthUtils = createBiologyAuthUtils({
  biometrics: platform.biometrics,
  secureItems: platform.secureItems,
  getInstallationKey: async () => {
    const { sensitiveEncodeKey } = await settingsPersistAtom.get()
    return `${encodeKeyPrefix}${sensitiveEncodeKey}`
  },
})
