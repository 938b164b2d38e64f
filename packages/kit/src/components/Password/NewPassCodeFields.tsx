import { useIntl } from 'react-intl'
import { Form, type FormInstance } from '@components/index'
import { PASSCODE_LENGTH } from '@shared/constants/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { PassCodeInput } from './PassCodeInput'
import type { PasswordSetupValues } from './PasswordSetup'

type NewPassCodeFieldsProps = { form: FormInstance<PasswordSetupValues>; submit: () => unknown }

export function NewPassCodeFields({ form, submit }: NewPassCodeFieldsProps) {
  const { formatMessage } = useIntl()
  const hasRightLength = (digits: string) =>
    digits.length === PASSCODE_LENGTH ||
    formatMessage({ id: ETranslations.auth_error_passcode_length }, { length: PASSCODE_LENGTH })
  const isRepeated = (digits: string) =>
    digits === form.getValues('passCode') ||
    formatMessage({ id: ETranslations.auth_error_passcode_not_match })

  return (
    <>
      <Form.Field
        name="passCode"
        label={formatMessage({ id: ETranslations.auth_new_passcode })}
        rules={{ validate: hasRightLength }}
      >
        <PassCodeInput autoFocus onComplete={() => form.setFocus('confirmPassCode')} />
      </Form.Field>
      <Form.Field
        name="confirmPassCode"
        label={formatMessage({ id: ETranslations.auth_repeat_passcode })}
        rules={{ validate: isRepeated }}
      >
        <PassCodeInput onComplete={() => submit()} />
      </Form.Field>
    </>
  )
}
