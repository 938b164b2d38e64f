/*
 * Two steps of an e-mail login share one dialog: a form takes the address and has a code sent to
 * it, then the code dialog takes the form's place. The switch hangs on `sent`, which is set only
 * once sendCode has resolved, so a failed request leaves the form up with the error at its field.
 * When the code dialog reports a login, the two callbacks from the props run in order.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Dialog, Form, Input, SizableText, useForm, YStack } from '@components/index'
import type { SentCode } from '@kit/components/EmailOTPDialog'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { useVudadAuthV2 } from './useVudadAuthV2'
import { VudadLoginEmailCodeDialogV2 } from './VudadLoginEmailCodeDialogV2'

const emailPattern = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

type VudadLoginEmailDialogV2Props = {
  title: string
  description: string
  /** The dialog has done its work. */
  onComplete: () => unknown
  onLoginSuccess: () => unknown
}

/** A dialog's content: asks for the e-mail address, then for the code that was sent there. */
export default function VudadLoginEmailDialogV2(props: VudadLoginEmailDialogV2Props) {
  const { title, description, onComplete, onLoginSuccess } = props
  const { formatMessage } = useIntl()
  const form = useForm({ defaultValues: { email: '' } })
  const [sent, setSent] = useState<{ email: string; firstCode: SentCode }>()
  const { sendCode } = useVudadAuthV2().useLoginWithEmail()

  const submit = form.handleSubmit(async (values) => {
    // The field's rule trims before it tests, so an address with spaces around it gets through and
    // has to be trimmed again here.
    const email = values.email.trim()
    try {
      setSent({ email, firstCode: await sendCode({ email }) })
    } catch (error) {
      form.setError('email', { message: getErrorText(error) })
    }
  })
  // onComplete is awaited first, so onLoginSuccess doesn't start before it has settled, and
  // doesn't run at all if it throws.
  const finish = async () => {
    await onComplete()
    await onLoginSuccess()
  }

  if (sent) return <VudadLoginEmailCodeDialogV2 {...sent} onLogin={finish} />
  return (
    <YStack gap="$5">
      <YStack gap="$1.5">
        <Dialog.Title pr="$10">{title}</Dialog.Title>
        <SizableText size="$bodyLg" color="$textSubdued">
          {description}
        </SizableText>
      </YStack>
      <Form form={form}>
        <Form.Field
          name="email"
          label={formatMessage({ id: ETranslations.vudad_email })}
          rules={{
            validate: (email: string) =>
              emailPattern.test(email.trim()) || formatMessage({ id: ETranslations.vudad_email_invalid }),
          }}
        >
          <Input
            size="large"
            autoFocus
            inputMode="email"
            autoComplete="email"
            autoCapitalize="none"
            autoCorrect={false}
            submitBehavior="submit"
            onSubmitEditing={() => submit()}
          />
        </Form.Field>
        <Button variant="primary" size="large" loading={form.formState.isSubmitting} onPress={() => submit()}>
          {formatMessage({ id: ETranslations.global_continue })}
        </Button>
      </Form>
    </YStack>
  )
}
