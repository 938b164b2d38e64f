import { useIntl } from 'react-intl'
import { Form, type FormInstance } from '@components/index'
import { PASSCODE_LENGTH } from '@shared/constants/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { PassCodeInput } from './PassCodeInput'
import type { PasswordSetupValues } from './PasswordSetup'

type NewPassCodeFieldProps = { form: FormInstance<PasswordSetupValues>; submit: () => unknown }

/** One field for both entries, so that a phone's keyboard stays open and leaves enough room. */
export function NewPassCodeField({ form, submit }: NewPassCodeFieldProps) {
  const { formatMessage } = useIntl()
  const isRepeating = form.watch('passCode').length === PASSCODE_LENGTH
  const label = isRepeating ? ETranslations.auth_repeat_passcode : ETranslations.auth_new_passcode
  return (
    <Form.Field
      name={isRepeating ? 'confirmPassCode' : 'passCode'}
      label={formatMessage({ id: label })}
      description={formatMessage({ id: ETranslations.auth_new_passcode_limits })}
    >
      <PassCodeInput autoFocus onComplete={isRepeating ? submit : undefined} />
    </Form.Field>
  )
}
