/*
 * Opens the dialog for one question of the password service and gives the outcome back under the
 * question's `idNumber`. The type decides between the form for a new password and the one that
 * checks the existing one. Both hand their password to the dialog's `close`, and `onClose` alone
 * reports to the service, so an answer and a dismissal take the same way out.
 */
import { Dialog, useDialogInstance, type DialogInstance } from '@components/index'
import { EPasswordMode, EPasswordPromptType } from '@shared/enums/password'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { PasswordPromptTriggerData } from '@background/states/atoms'
import { NewPasswordContainer } from '@kit/components/Password/NewPasswordContainer'
import { PasswordVerifyContainer } from '@kit/components/Password/PasswordVerifyContainer'

const { servicePassword } = backgroundApiProxy

const setPassword = (password: string, passwordMode: EPasswordMode) =>
  servicePassword.setPassword(password, passwordMode)

function PasswordQuestion({ type }: Pick<PasswordPromptTriggerData, 'type'>) {
  const dialog = useDialogInstance()
  // The password travels as the closing value; it doesn't go to the service from here.
  const answer = (password: string) => void dialog.close(password)
  return type === EPasswordPromptType.PASSWORD_SETUP ? (
    <NewPasswordContainer save={setPassword} onSaved={answer} />
  ) : (
    <PasswordVerifyContainer onVerifyRes={answer} />
  )
}

/**
 * A function, so that the texts are formatted when the dialog opens, in the language of that
 * moment.
 */
const describeSetup = () => ({
  title: appLocale.intl.formatMessage({ id: ETranslations.auth_set_up_passcode }),
  description: appLocale.intl.formatMessage({ id: ETranslations.auth_set_up_passcode_desc }),
})

const describeQuestion = (passwordMode: EPasswordMode) => ({
  title: appLocale.intl.formatMessage({
    id:
      passwordMode === EPasswordMode.PASSCODE
        ? ETranslations.auth_enter_passcode
        : ETranslations.auth_enter_password,
  }),
})

/** Answers the service once, when the dialog is gone: a right password that comes after a dismissal is no consent. */
export const showPasswordPrompt = ({
  idNumber,
  type,
  dialogProps,
  passwordMode,
}: PasswordPromptTriggerData & { passwordMode: EPasswordMode }): DialogInstance =>
  Dialog.show({
    ...(type === EPasswordPromptType.PASSWORD_SETUP ? describeSetup() : describeQuestion(passwordMode)),
    ...dialogProps,
    showFooter: false,
    renderContent: <PasswordQuestion type={type} />,
    // A dismissal, or a close by the container, brings no string and so cancels the question.
    // `dialogProps` is spread earlier and can replace the title, but not this handler.
    onClose: (password) =>
      typeof password === 'string'
        ? servicePassword.resolvePasswordPromptDialog(idNumber, { password })
        : servicePassword.cancelPasswordPromptDialog(idNumber),
  })
