import { useIntl } from 'react-intl'
import { Button, Form, useForm } from '@components/index'
import { EPasswordMode } from '@shared/enums/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { NewPassCodeFields } from './NewPassCodeFields'
import { NewPasswordFields } from './NewPasswordFields'

export type PasswordSetupValues = {
  passwordMode: EPasswordMode
  password: string
  confirmPassword: string
  passCode: string
  confirmPassCode: string
}

type PasswordSetupProps = {
  loading: boolean
  /** What the form begins with; the user may choose the other. */
  passwordMode: EPasswordMode
  /** Gets an entry that is valid and was made twice. */
  onSetupPassword: (values: PasswordSetupValues) => unknown
  confirmBtnText?: string
}

/** The form for a new passcode or password. */
export function PasswordSetup(props: PasswordSetupProps) {
  const { loading, passwordMode, onSetupPassword, confirmBtnText } = props
  const intl = useIntl()
  const form = useForm<PasswordSetupValues>({
    defaultValues: { passwordMode, password: '', confirmPassword: '', passCode: '', confirmPassCode: '' },
  })
  const isPasscode = form.watch('passwordMode') === EPasswordMode.PASSCODE
  const otherMode = isPasscode ? EPasswordMode.PASSWORD : EPasswordMode.PASSCODE
  const submit = () =>
    form.handleSubmit(
      (values) => (loading ? undefined : onSetupPassword(values)),
      // Digits are typed anew; the field that is wrong says why.
      () => form.setValue('confirmPassCode', ''),
    )()

  return (
    <Form form={form}>
      {isPasscode ? (
        <NewPassCodeFields form={form} submit={submit} />
      ) : (
        <NewPasswordFields form={form} submit={submit} />
      )}
      <Button variant="primary" size="large" loading={loading} onPress={submit}>
        {confirmBtnText ?? intl.formatMessage({ id: ETranslations.global_confirm })}
      </Button>
      <Button variant="tertiary" disabled={loading} onPress={() => form.setValue('passwordMode', otherMode)}>
        {intl.formatMessage({
          id: isPasscode ? ETranslations.auth_choose_password : ETranslations.auth_choose_passcode,
        })}
      </Button>
    </Form>
  )
}
