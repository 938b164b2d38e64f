/*
 * Wraps the digit input as a controlled field of fixed length with hidden digits.
 */
import type { ComponentProps } from 'react'
import { OTPInput } from '@components/index'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { PASSCODE_LENGTH } from '@shared/constants/password'

type PassCodeInputProps = Omit<
  ComponentProps<typeof OTPInput>,
  'numberOfDigits' | 'onTextChange' | 'value' | 'onChange'
> & {
  value?: string
  onChange?: (digits: string) => unknown
}

export function PassCodeInput({ value = '', onChange, ...props }: PassCodeInputProps) {
  // The caller holds the value, so the text that the hook gives has to go out through `onChange`,
  // as typed digits do.
  useForgetAtLock((text) => void onChange?.(text))
  return (
    <OTPInput
      numberOfDigits={PASSCODE_LENGTH}
      isSecret
      value={value}
      onTextChange={(digits) => void onChange?.(digits)}
      {...props}
    />
  )
}
