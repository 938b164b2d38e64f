import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/** Offers to turn on what hidden wallets need, where a device has it off. Answers whether that was the error. */
export function showPassphraseDisabledDialog(error: unknown): boolean {
  const className = EKelvraErrorClassNames.DeviceNotOpenedPassphrase
  if (!errorHelpers.isErrorByClassName({ error, className })) return false
  const { connectId, deviceId } = readErrorFields(error).payload ?? {}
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
  })
  return true
}
