import { useIntl } from 'react-intl'
import { Button, Form, useForm } from '@components/index'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { PASSCODE_LENGTH } from '@shared/constants/password'
import { EPasswordMode } from '@shared/enums/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { ErrorProtectionField } from './ErrorProtectionField'
import { NewPassCodeField } from './NewPassCodeField'
import { NewPasswordFields } from './NewPasswordFields'

export type PasswordSetupValues = {
  passwordMode: EPasswordMode
  password: string
  confirmPassword: string
  passCode: string
  confirmPassCode: string
  /** Whether wrong entries lead to waits, and the tenth erases the app. */
  enablePasswordErrorProtection: boolean
}

type PasswordSetupProps = {
  loading: boolean
  /** What the form begins with; the user may choose the other. */
  passwordMode: EPasswordMode
  enablePasswordErrorProtection?: boolean
  /** Gets an entry that is valid and was made twice. */
  onSetupPassword: (values: PasswordSetupValues) => unknown
  confirmBtnText?: string
}

const startWith = ({
  passwordMode,
  enablePasswordErrorProtection,
}: Pick<PasswordSetupValues, 'passwordMode' | 'enablePasswordErrorProtection'>): PasswordSetupValues => ({
  passwordMode,
  enablePasswordErrorProtection,
  password: '',
  confirmPassword: '',
  passCode: '',
  confirmPassCode: '',
})

/** The form for a new passcode or password. */
export function PasswordSetup(props: PasswordSetupProps) {
  const { loading, passwordMode, enablePasswordErrorProtection = false } = props
  const { onSetupPassword, confirmBtnText } = props
  const { formatMessage } = useIntl()
  const form = useForm({ defaultValues: startWith({ passwordMode, enablePasswordErrorProtection }) })
  const isPasscode = form.watch('passwordMode') === EPasswordMode.PASSCODE
  const isIncomplete = isPasscode && form.watch('confirmPassCode').length < PASSCODE_LENGTH

  const startAnew = (mode: EPasswordMode) =>
    form.reset(startWith({ ...form.getValues(), passwordMode: mode }))
  // Also the first entry, whose field has made way for the second.
  useForgetAtLock(() => startAnew(form.getValues('passwordMode')))
  const submit = form.handleSubmit((values) => {
    if (loading) return undefined
    if (!isPasscode || values.passCode === values.confirmPassCode) return onSetupPassword(values)
    // Which of the two was the slip, only the user knows.
    startAnew(EPasswordMode.PASSCODE)
    form.setError('passCode', {
      message: formatMessage({ id: ETranslations.auth_error_passcode_not_match }),
    })
    return undefined
  })

  return (
    // What is typed after the press wouldn't open the app.
    <Form form={form} inert={loading}>
      {isPasscode ? (
        <NewPassCodeField form={form} submit={submit} />
      ) : (
        <NewPasswordFields form={form} submit={submit} />
      )}
      <ErrorProtectionField />
      <Button
        variant="primary"
        size="large"
        loading={loading}
        disabled={isIncomplete}
        onPress={() => submit()}
      >
        {confirmBtnText ?? formatMessage({ id: ETranslations.global_confirm })}
      </Button>
      <Button
        variant="tertiary"
        disabled={loading}
        onPress={() => startAnew(isPasscode ? EPasswordMode.PASSWORD : EPasswordMode.PASSCODE)}
      >
        {formatMessage({
          id: isPasscode ? ETranslations.auth_choose_password : ETranslations.auth_choose_passcode,
        })}
      </Button>
    </Form>
  )
}
