import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** The device's work and whoever asked for it tell of the same failure, at once. */
let isOffered = false

/** Offers to turn on what hidden wallets need. */
export function offerToEnablePassphrases({ connectId, deviceId }: HardwareErrorPayload = {}): void {
  if (isOffered) return
  isOffered = true
  Dialog.show({
    title: format(ETranslations.passphrase_disabled_dialog_title),
    description: format(ETranslations.passphrase_disabled_dialog_desc),
    onConfirmText: format(ETranslations.global_enable),
    onConfirm: () =>
      backgroundApiProxy.serviceHardware.setPassphraseEnabled({
        walletId: '',
        connectId,
        featuresDeviceId: deviceId,
        passphraseEnabled: true,
      }),
    onClose: () => {
      isOffered = false
    },
  })
}

/** The same, where a device has it off. Answers whether that was the error. */
export function showPassphraseDisabledDialog(error: unknown): boolean {
  const className = EKelvraErrorClassNames.DeviceNotOpenedPassphrase
  if (!errorHelpers.isErrorByClassName({ error, className })) return false
  offerToEnablePassphrases(readErrorFields(error).payload)
  return true
}
