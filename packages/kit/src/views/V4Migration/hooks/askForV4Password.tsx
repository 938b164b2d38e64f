/*
 * Shows a dialog for the old app's password and has the background service check it. The typed
 * text is encoded before it is handed over. A wrong password keeps the dialog open with an error
 * at the field, while a right one lets it close and calls `onRight`. If the caller offers a way on
 * without the password, a button for that appears as well.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Dialog, Input, SizableText, useDialogInstance } from '@components/index'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETranslationsMock } from '@shared/locale/ETranslationsMock'

const { servicePassword, serviceV4Migration } = backgroundApiProxy
const format = (id: string) => appLocale.intl.formatMessage({ id })

/** It may hold letters that today's password fields leave out. */
function PasswordField() {
  const dialog = useDialogInstance()
  // The typed text lives in the dialog's form, so it has to be overwritten there when the app
  // locks.
  useForgetAtLock((text) => dialog.getForm()?.setValue('password', text))
  return (
    <Dialog.FormField name="password">
      <Input
        size="large"
        autoFocus
        allowSecureTextEye
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        autoComplete="one-time-code"
        aria-label={format(ETranslationsMock.v4_migration_input_v4_password)}
      />
    </Dialog.FormField>
  )
}

function ForgottenButton({ onPress }: { onPress: () => void }) {
  const dialog = useDialogInstance()
  // The dialog is closed first, as `onPress` may open another one, which `useV4MigrationStart`
  // does.
  const leave = async () => {
    await dialog.close()
    onPress()
  }
  return (
    <Button variant="tertiary" alignSelf="center" onPress={leave}>
      {format(ETranslations.auth_forgot)}
    </Button>
  )
}

/** Asks until the password is right or the user gives up. */
export const askForV4Password = ({
  description,
  onRight,
  onForgotten,
  onClose,
}: {
  description?: string
  onRight: () => void
  /** Missing where nothing can be done without it. */
  onForgotten?: () => void
  onClose: () => void
}) =>
  Dialog.show({
    title: format(ETranslationsMock.v4_migration_input_v4_password),
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { password: '' } }}>
        {description && (
          <SizableText size="$bodyLg" color="$textSubdued">
            {description}
          </SizableText>
        )}
        <SizableText size="$bodyLg" color="$textSubdued">
          {format(ETranslations.v4_migration_old_password_desc)}
        </SizableText>
        <PasswordField />
        {onForgotten && <ForgottenButton onPress={onForgotten} />}
      </Dialog.Form>
    ),
    // Encoding and checking share one `try`, so a failure of either keeps the dialog open.
    onConfirm: async ({ getForm, preventClose }) => {
      const form = getForm()
      try {
        const text = String(form?.getValues('password'))
        const v4password = await servicePassword.encodeSensitiveText({ text })
        await serviceV4Migration.setV4Password({ v4password })
      } catch (error) {
        // Without this the dialog would close after a failed attempt, and the user couldn't
        // correct the password.
        preventClose()
        const className = EKelvraErrorClassNames.IncorrectPassword
        // Only a wrong password is shown at the field. Other errors say nothing about what was
        // typed, so they go to a toast.
        if (errorHelpers.isErrorByClassName({ error, className })) {
          form?.setError('password', { message: format(ETranslations.auth_error_password_incorrect) })
        } else errorToastHelpers.toastIfError(error)
        return
      }
      // This stands outside the `try`, so an error thrown by the caller's next step isn't reported
      // as a failed password check.
      onRight()
    },
    onClose,
  })
