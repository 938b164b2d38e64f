import { useId, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Dialog, OTPInput, SizableText, Spinner, YStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { SimulatedEmail } from '@platform/ports/loginProvider'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { SimulatedEmailView } from './SimulatedEmailView'
import { useCountdown } from './useCountdown'

const codeLength = 6
const resendPauseSeconds = 60

export type SentCode = { uuid?: string; simulatedEmail?: SimulatedEmail }

type EmailOTPDialogProps = {
  title: string
  description: string
  /** Runs at once, and again when the user wants another code. */
  sendCode: () => Promise<SentCode | undefined>
  /** When it fails, the user reads why and may try again. */
  onConfirm: (code: string) => Promise<unknown>
  hideResendButton?: boolean
}

/** A dialog's content that asks for a one-time code. */
export function EmailOTPDialog(props: EmailOTPDialogProps) {
  const { title, description, sendCode, onConfirm, hideResendButton = false } = props
  const { formatMessage } = useIntl()
  const messageId = useId()
  const [code, setCode] = useState('')
  const [message, setMessage] = useState('')
  const [isConfirming, setIsConfirming] = useState(false)
  const { secondsLeft, start: startPause } = useCountdown()

  const attempt = async <Result,>(task: () => Promise<Result>): Promise<Result | undefined> => {
    setMessage('')
    try {
      return await task()
    } catch (error) {
      setMessage(getErrorText(error))
      setCode('')
      return undefined
    }
  }
  const sending = usePromiseResult(
    () =>
      attempt(async () => {
        const sent = await sendCode()
        startPause(resendPauseSeconds)
        return sent?.simulatedEmail
      }),
    [],
    { watchLoading: true },
  )
  const confirm = async (text: string) => {
    setIsConfirming(true)
    await attempt(() => onConfirm(text))
    setIsConfirming(false)
  }

  return (
    <YStack gap="$5">
      <YStack gap="$1.5">
        <Dialog.Title pr="$10">{title}</Dialog.Title>
        <SizableText size="$bodyLg" color="$textSubdued" overflowWrap="anywhere">
          {description}
        </SizableText>
      </YStack>
      {sending.result && <SimulatedEmailView {...sending.result} />}
      <YStack gap="$2">
        <OTPInput
          numberOfDigits={codeLength}
          autoFocus
          aria-label={formatMessage({ id: ETranslations.vudad_verification_code })}
          aria-describedby={messageId}
          value={code}
          error={message !== ''}
          readOnly={isConfirming}
          onTextChange={setCode}
          onComplete={(text) => void confirm(text)}
        />
        <YStack minHeight="$6" justifyContent="center">
          {isConfirming && <Spinner alignSelf="center" />}
          <SizableText id={messageId} role="alert" color="$textCritical">
            {message}
          </SizableText>
        </YStack>
      </YStack>
      {!hideResendButton && (
        <Button
          size="large"
          disabled={secondsLeft > 0 || isConfirming}
          loading={sending.isLoading}
          onPress={() => sending.run()}
        >
          {secondsLeft > 0
            ? formatMessage({ id: ETranslations.vudad_resend_code_in }, { seconds: secondsLeft })
            : formatMessage({ id: ETranslations.vudad_resend_code })}
        </Button>
      )}
    </YStack>
  )
}
