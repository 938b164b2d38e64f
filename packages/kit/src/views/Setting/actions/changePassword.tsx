/*
 * Leads to a first or a changed password, depending on whether one is set. The verified old
 * password is handed to the update form, which needs it to make the change.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { PasswordUpdateContainer } from '@kit/components/Password/PasswordUpdateContainer'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Asks for the old password and then for the new one. Who has none yet sets the first one. */
export async function changePassword(): Promise<void> {
  const { servicePassword } = backgroundApiProxy
  if (!(await servicePassword.checkPasswordSet())) {
    await servicePassword.promptPasswordVerify()
    return
  }
  const { password } = await servicePassword.promptPasswordVerify({
    reason: EReasonForNeedPassword.ChangeProtection,
  })
  // The function returns once this dialog is shown, without waiting for the new password. The
  // dialog has no footer, so the form closes it through its callback.
  const dialog = Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.global_change_passcode }),
    showFooter: false,
    renderContent: (
      <PasswordUpdateContainer oldEncodedPassword={password} onUpdateRes={() => void dialog.close()} />
    ),
  })
}
