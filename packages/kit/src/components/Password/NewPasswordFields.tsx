/*
 * Renders the two entries of a new password inside a form that the caller owns. Each rule gives
 * true or the translated message to show, so an entry passes only when its rules give true.
 * Submitting the first field moves the focus to the second, and submitting the second calls
 * `submit`.
 */
import { useIntl } from 'react-intl'
import { Form, type FormInstance } from '@components/index'
import { PASSWORD_MAX_LENGTH, PASSWORD_MIN_LENGTH } from '@shared/constants/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { PasswordInput } from './PasswordInput'
import type { PasswordSetupValues } from './PasswordSetup'

type NewPasswordFieldsProps = { form: FormInstance<PasswordSetupValues>; submit: () => unknown }

export function NewPasswordFields({ form, submit }: NewPasswordFieldsProps) {
  const { formatMessage } = useIntl()
  const isLongEnough = ({ length }: string) =>
    length >= PASSWORD_MIN_LENGTH ||
    formatMessage({ id: ETranslations.vudad_error_passcode_too_short }, { length: PASSWORD_MIN_LENGTH })
  const isShortEnough = ({ length }: string) =>
    length <= PASSWORD_MAX_LENGTH ||
    formatMessage({ id: ETranslations.auth_error_password_too_long }, { length: PASSWORD_MAX_LENGTH })
  // Reads the first entry when the rule runs, not when the component renders, so the comparison
  // uses what the form holds at that moment.
  const isRepeated = (password: string) =>
    password === form.getValues('password') ||
    formatMessage({ id: ETranslations.auth_error_password_not_match })

  return (
    <>
      <Form.Field
        name="password"
        label={formatMessage({ id: ETranslations.auth_new_password })}
        rules={{ validate: { isLongEnough, isShortEnough } }}
      >
        <PasswordInput autoFocus onSubmitEditing={() => form.setFocus('confirmPassword')} />
      </Form.Field>
      <Form.Field
        name="confirmPassword"
        label={formatMessage({ id: ETranslations.auth_repeat_password })}
        rules={{ validate: isRepeated }}
      >
        <PasswordInput onSubmitEditing={() => submit()} />
      </Form.Field>
    </>
  )
}
