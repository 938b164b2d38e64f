/*
 * Has the member choose a backup password and type it twice. The first entry must reach
 * neededScore and the second must match it before the answer callback gets the password. One rate
 * function serves both the strength bar and the rule, so the bar shows the very score that is
 * checked. If the callback rejects, the reason appears at the password field and the member can
 * submit again.
 */
import { useIntl } from 'react-intl'
import zxcvbn from 'zxcvbn'
import { Button, Form, useForm } from '@components/index'
import { PasswordInput } from '@kit/components/Password/PasswordInput'
import { PASSWORD_MAX_LENGTH } from '@shared/constants/password'
import { getErrorText } from '@shared/errors/getErrorText'
import { simplifyPassword } from '@shared/helpers/openWithPassword'
import { ETranslations } from '@shared/locale/ETranslations'
import { PasswordStrengthBar } from './PasswordStrengthBar'

/** Whoever has the server's records can try passwords as fast as they like. */
const neededScore = 3

type NewBackupPasswordProps = {
  /** A password made from it is a weak one. */
  email: string
  answer: (password: string) => Promise<unknown>
}

export default function NewBackupPassword({ email, answer }: NewBackupPasswordProps) {
  const { formatMessage } = useIntl()
  const form = useForm({ defaultValues: { password: '', confirmPassword: '' } })
  const rate = (password: string) =>
    zxcvbn(simplifyPassword(password), ['kelvra', email, ...email.split(/[@.]/)]).score
  const typed = form.watch('password')

  const submit = form.handleSubmit(async ({ password }) => {
    try {
      await answer(password)
    } catch (error) {
      form.setError('password', { message: getErrorText(error) })
    }
  })
  return (
    // What is typed after the press wouldn't open the backup.
    <Form form={form} inert={form.formState.isSubmitting}>
      <Form.Field
        name="password"
        label={formatMessage({ id: ETranslations.vudad_password })}
        description={typed && <PasswordStrengthBar score={rate(typed)} />}
        rules={{
          // A rule passes with true and fails with a text: a score of 3 passes, a score of 2 gives
          // the message.
          validate: (password: string) =>
            rate(password) >= neededScore || formatMessage({ id: ETranslations.vudad_password_too_weak }),
        }}
      >
        <PasswordInput
          autoFocus
          takesAllLetters
          maxLength={PASSWORD_MAX_LENGTH}
          onSubmitEditing={() => form.setFocus('confirmPassword')}
        />
      </Form.Field>
      <Form.Field
        name="confirmPassword"
        label={formatMessage({ id: ETranslations.vudad_confirm_password })}
        rules={{
          // Both entries are simplified before they are compared, so two ways of typing that
          // simplifyPassword makes equal count as a match.
          validate: (password: string) =>
            simplifyPassword(password) === simplifyPassword(form.getValues('password')) ||
            formatMessage({ id: ETranslations.auth_error_password_not_match }),
        }}
      >
        <PasswordInput takesAllLetters maxLength={PASSWORD_MAX_LENGTH} onSubmitEditing={() => submit()} />
      </Form.Field>
      <Button variant="primary" size="large" loading={form.formState.isSubmitting} onPress={() => submit()}>
        {formatMessage({ id: ETranslations.global_confirm })}
      </Button>
    </Form>
  )
}
