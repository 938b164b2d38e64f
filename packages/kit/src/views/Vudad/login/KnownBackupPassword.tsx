/*
 * Asks for an existing backup password in a form with one field. The button and the keyboard's
 * submit both hand it to the answer callback, and until that settles the form counts as
 * submitting, which shows the spinner and disables the way to onForgotten. What happens after a
 * success is up to the caller.
 */
import { useIntl } from 'react-intl'
import { Button, Form, useForm } from '@components/index'
import { PasswordInput } from '@kit/components/Password/PasswordInput'
import { PASSWORD_MAX_LENGTH } from '@shared/constants/password'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

type KnownBackupPasswordProps = {
  /** When it fails, the member reads why and may try again. */
  answer: (password: string) => Promise<unknown>
  onForgotten: () => unknown
}

export function KnownBackupPassword({ answer, onForgotten }: KnownBackupPasswordProps) {
  const { formatMessage } = useIntl()
  const form = useForm({ defaultValues: { password: '' } })
  const { isSubmitting } = form.formState
  // An empty password is stopped by the required rule and doesn't get this far.
  const submit = form.handleSubmit(async ({ password }) => {
    try {
      // The await matters twice: it keeps isSubmitting true until the answer is in, and it brings
      // a rejection to the catch below.
      await answer(password)
    } catch (error) {
      form.setError('password', { message: getErrorText(error) })
    }
  })
  return (
    <Form form={form}>
      <Form.Field
        name="password"
        label={formatMessage({ id: ETranslations.vudad_password })}
        rules={{ required: formatMessage({ id: ETranslations.vudad_verify_backup_password }) }}
      >
        <PasswordInput
          autoFocus
          takesAllLetters
          // A longer one that was pasted as the new password was cut off there, too.
          maxLength={PASSWORD_MAX_LENGTH}
          onSubmitEditing={() => submit()}
        />
      </Form.Field>
      <Button variant="primary" size="large" loading={isSubmitting} onPress={() => submit()}>
        {formatMessage({ id: ETranslations.global_confirm })}
      </Button>
      <Button variant="tertiary" size="large" disabled={isSubmitting} onPress={onForgotten}>
        {formatMessage({ id: ETranslations.forgot_password_no_question_mark })}
      </Button>
    </Form>
  )
}
