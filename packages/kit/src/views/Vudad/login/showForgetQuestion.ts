import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { VudadLoginDialogs } from '@background/states/atoms'
import { Dialog, type DialogInstance } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type ForgetQuestion = NonNullable<VudadLoginDialogs['promptForgetMasterPasswordDialog']>

/** Whether a forgotten backup password is reset, with all that was synced under it. */
export function showForgetQuestion({ promiseId }: ForgetQuestion): Pick<DialogInstance, 'close'> {
  const { servicePromise, serviceVudad } = backgroundApiProxy
  const { formatMessage } = appLocale.intl
  return Dialog.show({
    icon: 'ErrorOutline',
    tone: 'destructive',
    title: formatMessage({ id: ETranslations.vudad_reset_backup_password_question }),
    description: formatMessage({ id: ETranslations.vudad_reset_backup_password_desc }),
    onConfirmText: formatMessage({ id: ETranslations.global_reset }),
    onConfirm: () => servicePromise.resolveCallback({ id: promiseId, data: true }),
    // Comes too late for a question that has its answer.
    onClose: () =>
      serviceVudad.cancelVudadLogin({ promiseId, dialogType: 'promptForgetMasterPasswordDialog' }),
  })
}
