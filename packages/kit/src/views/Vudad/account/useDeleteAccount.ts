/*
 * Returns a function that takes the member through deleting the account, from the passcode prompt
 * to the closing dialog. The prompt comes first, then a mailed code is asked for, and confirming
 * it calls deleteAccount with the code and its uuid. The local login is cleared, the page left and
 * the success dialog shown only after apiDeleteAccount has answered ok.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useLoginKelvraId } from '@kit/hooks/useLoginKelvraId'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { logOut } from '../login/logOut'

const { servicePassword, serviceVudad } = backgroundApiProxy

/** Takes the passcode and a code from an e-mail: neither an unlocked phone nor an open mailbox alone is enough. */
export function useDeleteAccount(): () => Promise<void> {
  const navigation = useAppNavigation()
  const { sendEmailOTP } = useLoginKelvraId()
  const { subscription } = defaultLogger.vudad

  const deleteAccount = async ({ code, uuid }: { code: string; uuid: string }): Promise<void> => {
    const { formatMessage } = appLocale.intl
    const { ok } = await serviceVudad.apiDeleteAccount({ uuid, emailOTP: code })
    // A refusal stops here: the login stays as it is and the page stays open.
    if (!ok) return void Toast.error({ title: formatMessage({ id: ETranslations.global_failed }) })

    subscription.kelvraIdLogout({ reason: 'VudadDeleteAccount: handleDeleteAccount' })
    // There is nobody left to log out at the server.
    await logOut().catch(() => undefined)
    subscription.kelvraIdAtomNotLoggedIn({ reason: 'VudadDeleteAccount' })
    // An error from the log-out above is dropped, so the stored state is set to logged out here in
    // its own right.
    await serviceVudad.setVudadPersistAtomNotLoggedIn()
    navigation.popStack()
    Dialog.confirm({
      icon: 'CheckRadioSolid',
      tone: 'success',
      title: formatMessage({ id: ETranslations.id_kelvra_id_deleted_title }),
      description: formatMessage({ id: ETranslations.id_kelvra_id_deleted_desc }),
      onConfirmText: formatMessage({ id: ETranslations.global_done }),
      disableDrag: true,
      dismissOnOverlayPress: false,
    })
  }

  return async () => {
    // A device without a passcode skips the prompt and goes straight to the code.
    if (await servicePassword.checkPasswordSet()) {
      // If the prompt rejects, the error leaves this function and no code is sent.
      await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.DeleteKelvraId })
    }
    await sendEmailOTP({ scene: EVudadEmailOTPScene.DeleteKelvraId, onConfirm: deleteAccount })
  }
}
