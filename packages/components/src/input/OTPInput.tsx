import { useState, useSyncExternalStore } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { keyboardGuard } from '../keyboard/keyboardGuard'
import { SizableText } from '../primitives/SizableText'
import { Stack, XStack } from '../primitives/stacks'
import { getSharedInputStyles } from './getSharedInputStyles'
import { TextField, type TextFieldProps } from './TextField'

/** What it takes besides goes to the field that holds the digits. */
type OTPInputProps = Omit<TextFieldProps, 'size' | 'onFocus' | 'editable'> & {
  numberOfDigits: number
  type?: 'numeric' | 'alphanumeric'
  value: string
  onTextChange: (text: string) => void
  /** Called each time when the last digit has been entered. */
  onComplete?: (text: string) => void
  disabled?: boolean
  error?: boolean
}

const unwanted = { numeric: /\D/g, alphanumeric: /[^a-z0-9]/gi }

/** One box for each digit of a one-time code. The digits stand in a single field above them, so that the phone can fill it in. */
export function OTPInput({
  numberOfDigits,
  type = 'numeric',
  value,
  onTextChange,
  onComplete,
  disabled = false,
  error,
  isSecret = false,
  onBlur,
  ...field
}: OTPInputProps) {
  const intl = useIntl()
  const [isFocused, setIsFocused] = useState(false)
  const isWaiting = useSyncExternalStore(keyboardGuard.subscribe, keyboardGuard.isTakenLong)
  const look = getSharedInputStyles({ size: 'large', disabled: disabled || isWaiting, error })
  const change = (typed: string) => {
    const text = typed.replace(unwanted[type], '').slice(0, numberOfDigits)
    if (text === value) return
    onTextChange(text)
    if (text.length === numberOfDigits) onComplete?.(text)
  }

  return (
    <XStack gap="$2" width="100%" maxWidth={numberOfDigits * 60}>
      {Array.from({ length: numberOfDigits }, (_, at) => (
        <Stack
          key={at}
          aria-hidden
          flex={1}
          height={52}
          alignItems="center"
          justifyContent="center"
          borderRadius={look.borderRadius}
          borderWidth={look.borderWidth}
          borderColor={look.borderColor}
          bg={look.backgroundColor}
          {...(isFocused && at === Math.min(value.length, numberOfDigits - 1) && look.focusVisibleStyle)}
        >
          {isSecret ? (
            at < value.length && <Stack width="$2.5" height="$2.5" borderRadius="$full" bg={look.color} />
          ) : (
            <SizableText size="$headingXl" color={look.color} fontVariant="tabular-nums">
              {value[at] ?? ''}
            </SizableText>
          )}
        </Stack>
      ))}
      <TextField
        position="absolute"
        inset={0}
        opacity={0}
        // Larger letters wouldn't fit, and the browser would scroll the field.
        fontSize={16}
        aria-label={intl.formatMessage({ id: ETranslations.form_one_time_code })}
        inputMode={type === 'numeric' ? 'numeric' : 'text'}
        // Also keeps the browser from offering a stored password.
        autoComplete="one-time-code"
        caretHidden
        // Whoever presses Enter out of habit types the next code here, too.
        submitBehavior="submit"
        {...field}
        isSecret={isSecret}
        aria-invalid={error}
        editable={!disabled}
        value={value}
        onChangeText={change}
        onFocus={() => setIsFocused(true)}
        onBlur={(event) => {
          setIsFocused(false)
          onBlur?.(event)
        }}
      />
    </XStack>
  )
}
