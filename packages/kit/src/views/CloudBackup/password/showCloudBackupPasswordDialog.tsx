import {
  Dialog,
  Button,
  useDialogInstance,
  useMedia,
  type DialogInstance,
  type DialogShowProps,
  type InputProps,
} from '@components/index'
import { PasswordInput } from '@kit/components/Password/PasswordInput'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { EKelvraErrorClassNames } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { simplifyPassword } from '@shared/helpers/openWithPassword'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const MIN_LENGTH = 6

const format = (id: ETranslations, values?: Record<string, number>) =>
  appLocale.intl.formatMessage({ id }, values)

const checkFilled = (value: string) =>
  simplifyPassword(value).trim() !== '' || format(ETranslations.address_book_add_address_name_required)

const DialogInput = (props: InputProps) => (
  <PasswordInput takesAllLetters size={useMedia().md ? 'large' : 'medium'} {...props} />
)

const PasswordField = ({ isNew }: { isNew?: boolean }) => (
  <Dialog.FormField
    name="password"
    label={format(ETranslations.vudad_password)}
    description={isNew && format(ETranslations.backup_note_passcode_risk)}
    rules={{
      validate: {
        checkFilled,
        isLongEnough: (value: string) =>
          simplifyPassword(value).length >= MIN_LENGTH ||
          format(ETranslations.vudad_error_passcode_too_short, { length: MIN_LENGTH }),
      },
    }}
  >
    <DialogInput
      autoFocus
      placeholder={
        isNew
          ? format(ETranslations.global_at_least_variable_characters, { variable: MIN_LENGTH })
          : undefined
      }
    />
  </Dialog.FormField>
)

function ConfirmPasswordField() {
  const dialog = useDialogInstance()
  return (
    <Dialog.FormField
      name="confirm"
      label={format(ETranslations.vudad_confirm_password)}
      rules={{
        validate: {
          checkFilled,
          isSame: (value: string) =>
            simplifyPassword(value) === simplifyPassword(String(dialog.getForm()?.getValues('password'))) ||
            format(ETranslations.auth_error_password_not_match),
        },
      }}
    >
      <DialogInput placeholder={format(ETranslations.auth_confirm_password_form_placeholder)} />
    </Dialog.FormField>
  )
}

const ForgotPasswordButton = ({ onPressForgotPassword }: { onPressForgotPassword?: () => unknown }) => (
  <Button
    alignSelf="flex-start"
    ml={-12}
    size="small"
    variant="tertiary"
    iconAfter="ChevronRightSmallOutline"
    onPress={onPressForgotPassword}
  >
    {format(ETranslations.forgot_password_no_question_mark)}
  </Button>
)

type ContentProps = {
  /** For a new password. */
  showConfirmPasswordField?: boolean
  showForgotPasswordButton?: boolean
  onPressForgotPassword?: () => unknown
}

const CloudBackupPasswordDialogContent = ({
  showConfirmPasswordField,
  showForgotPasswordButton,
  onPressForgotPassword,
}: ContentProps) => (
  <Dialog.Form formProps={{ defaultValues: { password: '', confirm: '' } }}>
    <PasswordField isNew={showConfirmPasswordField} />
    {showConfirmPasswordField && <ConfirmPasswordField />}
    {showForgotPasswordButton && <ForgotPasswordButton onPressForgotPassword={onPressForgotPassword} />}
  </Dialog.Form>
)

type Purpose = {
  isRestoreAction?: boolean
  isFirstTimeSetPassword?: boolean
  showConfirmPasswordField?: boolean
}

function describe({ isRestoreAction, isFirstTimeSetPassword, showConfirmPasswordField }: Purpose): string {
  if (isFirstTimeSetPassword) return format(ETranslations.set_new_backup_password_fist_time)
  if (isRestoreAction) return format(ETranslations.import_backup_password_desc)
  return format(
    showConfirmPasswordField
      ? ETranslations.set_new_backup_password_desc
      : ETranslations.verify_backup_password_desc,
  )
}

type PasswordDialogProps = DialogShowProps &
  Purpose &
  ContentProps & {
    /** The dialog stays open until this is done, and lets the user correct the password when it fails. */
    onSubmit: (password: string) => unknown
  }

/** Asks for the password under which a backup's wallets are encrypted. */
export function showCloudBackupPasswordDialog({
  onSubmit,
  isRestoreAction,
  isFirstTimeSetPassword,
  showConfirmPasswordField,
  showForgotPasswordButton,
  onPressForgotPassword,
  ...dialog
}: PasswordDialogProps): DialogInstance {
  return Dialog.show({
    title: format(
      showConfirmPasswordField ? ETranslations.set_new_backup_password : ETranslations.verify_backup_password,
    ),
    description: describe({ isRestoreAction, isFirstTimeSetPassword, showConfirmPasswordField }),
    renderContent: (
      <CloudBackupPasswordDialogContent
        showConfirmPasswordField={showConfirmPasswordField}
        showForgotPasswordButton={showForgotPasswordButton}
        onPressForgotPassword={onPressForgotPassword}
      />
    ),
    onConfirm: async ({ getForm, preventClose }) => {
      const form = getForm()
      try {
        await onSubmit(String(form?.getValues('password')))
      } catch (error) {
        preventClose()
        const className = EKelvraErrorClassNames.IncorrectPassword
        if (errorHelpers.isErrorByClassName({ error, className })) {
          form?.setError('password', { message: format(ETranslations.auth_error_password_incorrect) })
        } else if (!isCancelledByUser(error)) errorToastHelpers.toastIfError(error)
      }
    },
    ...dialog,
  })
}
