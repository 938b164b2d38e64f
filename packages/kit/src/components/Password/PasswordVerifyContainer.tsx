/*
 * Shows the field that fits the password mode, with a message, a countdown and a biometrics button
 * below it. Typed text and biometrics go through the same `verify`, so they share one status and
 * can't run at the same time. The right password leaves through `onVerifyRes`. The countdown and
 * the alert about attempts come from shared state, not from this element, so a new mount shows
 * them too.
 */
import { useId, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText, Spinner, YStack } from '@components/index'
import { EPasswordMode, EPasswordVerifyStatus } from '@shared/enums/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { usePasswordModeAtom } from '@background/states/atoms'
import { formatCountdown } from './formatCountdown'
import { PassCodeInput } from './PassCodeInput'
import { PasswordInput } from './PasswordInput'
import { useAttemptsAlert } from './useAttemptsAlert'
import { useBiometricVerification } from './useBiometricVerification'
import { useBlockedSeconds } from './useBlockedSeconds'
import { useVerification } from './useVerification'
import { verifyTypedPassword } from './verifyTypedPassword'

type PasswordVerifyContainerProps = {
  /** Gets the right password, encoded. The element has done its work then; mount another to ask again. */
  onVerifyRes: (password: string) => unknown
}

/** Asks the user for the app password, or for a finger or the face in its place. */
export function PasswordVerifyContainer({ onVerifyRes }: PasswordVerifyContainerProps) {
  const intl = useIntl()
  // Ties the message to the field, so that a screen reader can give it as the field's description.
  const messageId = useId()
  const [passwordMode] = usePasswordModeAtom()
  const [entry, setEntry] = useState('')
  const { status, verify } = useVerification({ onVerifyRes })
  const biometrics = useBiometricVerification({ verify })
  const blockedSeconds = useBlockedSeconds()
  const attemptsAlert = useAttemptsAlert()

  const isBlocked = blockedSeconds > 0
  // VERIFIED counts as busy too: after the right password the field stays locked while
  // `onVerifyRes` does its work, and opens again only if that fails.
  const isBusy =
    status.value === EPasswordVerifyStatus.VERIFYING || status.value === EPasswordVerifyStatus.VERIFIED
  const isPasscode = passwordMode === EPasswordMode.PASSCODE

  // Takes the text as an argument, since `entry` in this closure may still lack the last digit
  // when a passcode is complete.
  const submit = async (text: string) => {
    // The Enter key gets here without the button, so the button's conditions are checked again.
    if (!text || isBlocked) return
    // False stands for a wrong entry, for another failure and for a check that is already under
    // way; a passcode is emptied in each case.
    const isRight = await verify(verifyTypedPassword({ text, passwordMode }))
    // A wrong passcode is typed anew, a wrong password may only need a letter.
    if (isPasscode && !isRight) setEntry('')
  }
  const field = {
    value: entry,
    onChange: setEntry,
    error: status.value === EPasswordVerifyStatus.ERROR,
    disabled: isBlocked,
    readOnly: isBusy,
    autoFocus: true,
    'aria-describedby': messageId,
    testID: 'password-verify-input',
  }

  // The message of the last check comes before the alert about attempts, which is also held back
  // during a check. On a new mount there is no such message yet, so the alert can show.
  return (
    <YStack gap="$3" alignItems="center">
      {isPasscode ? (
        <PassCodeInput
          {...field}
          aria-label={intl.formatMessage({ id: ETranslations.auth_enter_passcode })}
          onComplete={(text) => void submit(text)}
        />
      ) : (
        <PasswordInput
          {...field}
          aria-label={intl.formatMessage({ id: ETranslations.auth_enter_password })}
          containerProps={{ alignSelf: 'stretch' }}
          onSubmitEditing={() => void submit(entry)}
          addOns={[
            {
              iconName: 'ArrowRightOutline',
              'aria-label': intl.formatMessage({ id: ETranslations.global_confirm }),
              disabled: !entry || isBlocked,
              // Each change of `entry` renders again and gives this handler the latest text.
              onPress: () => submit(entry),
            },
          ]}
        />
      )}
      <YStack minHeight="$5" alignItems="center">
        {isBusy && <Spinner />}
        <SizableText id={messageId} aria-live="polite" textAlign="center" color="$textCritical">
          {status.message ?? (isBusy ? undefined : attemptsAlert)}
        </SizableText>
        {isBlocked && (
          <SizableText role="timer" color="$textSubdued" fontVariant="tabular-nums">
            {intl.formatMessage(
              { id: ETranslations.auth_blocked_for },
              { time: formatCountdown(blockedSeconds) },
            )}
          </SizableText>
        )}
      </YStack>
      {biometrics.isOffered && (
        <Button
          variant="tertiary"
          icon={biometrics.icon}
          disabled={isBusy}
          onPress={biometrics.verifyByBiometrics}
        >
          {biometrics.title}
        </Button>
      )}
    </YStack>
  )
}
