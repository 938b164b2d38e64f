import type { Biometrics, BiometricResult } from '@platform/ports/biometrics'
import type { SecureItems } from '@platform/ports/secureItems'
import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'

/** Never rename it: unlocking by finger or face would end for everybody who uses it. */
const ITEM_NAME = 'password'

/** The check of the user's finger or face, and the copy of the app password that it unlocks. */
export function createBiologyAuthUtils({
  biometrics,
  secureItems,
  getInstallationKey,
}: {
  biometrics: Biometrics
  secureItems: SecureItems
  getInstallationKey: () => Promise<string>
}) {
  /** What is enrolled while the app runs counts from the next start on. */
  const isSupportBiologyAuth = memoize(
    async () => (await biometrics.hasHardware()) && (await biometrics.isEnrolled()),
  )
  const getBiologyAuthType = memoize(() => biometrics.kinds())

  async function deletePassword(): Promise<void> {
    if (secureItems.isSupported) await secureItems.remove(ITEM_NAME)
  }

  return {
    isSupportBiologyAuth,
    getBiologyAuthType,
    deletePassword,

    async biologyAuthenticate(): Promise<BiometricResult> {
      if (!(await isSupportBiologyAuth())) return { success: false, error: 'no supported' }
      return biometrics.authenticate({
        promptMessage: appLocale.intl.formatMessage({ id: ETranslations.touch_id_unlock_desc }),
        cancelLabel: appLocale.intl.formatMessage({ id: ETranslations.global_cancel }),
      })
    },

    async savePassword(password: EncodedSensitiveText): Promise<void> {
      // Where nothing could unlock the copy, it would only be one more place to steal the password from.
      if (!secureItems.isSupported || !(await isSupportBiologyAuth())) return deletePassword()
      const text = await decodeSensitiveTextAsync({ encodedText: password })
      const value = await encodeSensitiveTextAsync({ text, key: await getInstallationKey() })
      await secureItems.set({ name: ITEM_NAME, value })
    },

    async getPassword(): Promise<EncodedSensitiveText> {
      const encodedText = secureItems.isSupported ? await secureItems.get(ITEM_NAME) : undefined
      if (!encodedText) throw new KelvraLocalError('No password')
      const text = await decodeSensitiveTextAsync({ encodedText, key: await getInstallationKey() })
      return encodeSensitiveTextAsync({ text })
    },
  }
}
