import type { Biometrics, BiometricResult } from '@platform/ports/biometrics'
import type { SecureItems } from '@platform/ports/secureItems'
import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync, isEncodedSensitiveText } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'

/** Never rename it: unlocking by finger or face would end for everybody who uses it. */
const ITEM_NAME = 'password'
/** The previous version kept its own copy under today's name, in plain text. */
const FORMER_ITEM_NAME = 'v4Password'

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

  const read = async (name: string) => (secureItems.isSupported ? secureItems.get(name) : undefined)
  const remove = async (name: string) => {
    if (secureItems.isSupported) await secureItems.remove(name)
  }
  const seal = async (text: string) => encodeSensitiveTextAsync({ text, key: await getInstallationKey() })
  const unseal = async (encodedText: string) =>
    decodeSensitiveTextAsync({ encodedText, key: await getInstallationKey() })

  /** Whoever only ever used a finger has no other copy of what opens the old phrases. Today's would overwrite it. */
  async function keepFormerPassword(): Promise<void> {
    const text = await read(ITEM_NAME)
    if (!text || isEncodedSensitiveText(text)) return
    await secureItems.set({ name: FORMER_ITEM_NAME, value: await seal(text) })
    const kept = await read(FORMER_ITEM_NAME)
    if (!kept || (await unseal(kept)) !== text) throw new KelvraLocalError('The old password was not kept')
    await remove(ITEM_NAME)
  }

  async function deletePassword(): Promise<void> {
    await keepFormerPassword()
    await remove(ITEM_NAME)
  }

  return {
    isSupportBiologyAuth,
    getBiologyAuthType,
    keepFormerPassword,
    deletePassword,
    /** For a reset, which leaves nothing to open. */
    erasePasswords: () => Promise.all([ITEM_NAME, FORMER_ITEM_NAME].map(remove)),
    deleteFormerPassword: () => remove(FORMER_ITEM_NAME),

    /** Empty where there is none. */
    async getFormerPassword(): Promise<EncodedSensitiveText | ''> {
      await keepFormerPassword()
      const kept = await read(FORMER_ITEM_NAME)
      return kept ? encodeSensitiveTextAsync({ text: await unseal(kept) }) : ''
    },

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
      await keepFormerPassword()
      const value = await seal(await decodeSensitiveTextAsync({ encodedText: password }))
      await secureItems.set({ name: ITEM_NAME, value })
    },

    async getPassword(): Promise<EncodedSensitiveText> {
      const encodedText = await read(ITEM_NAME)
      if (!encodedText) throw new KelvraLocalError('No password')
      return encodeSensitiveTextAsync({ text: await unseal(encodedText) })
    },
  }
}
