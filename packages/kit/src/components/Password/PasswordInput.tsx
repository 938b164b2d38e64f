import { useState } from 'react'
import { Input, type InputProps } from '@components/index'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { PasswordRegex } from '@shared/constants/password'
import { getPasswordKeyboardType } from './getPasswordKeyboardType'

export function PasswordInput({ onChange, ...props }: InputProps) {
  const [isHidden, setIsHidden] = useState(true)
  useForgetAtLock(() => {
    onChange?.('')
    props.onChangeText?.('')
  })
  return (
    <Input
      size="large"
      allowSecureTextEye
      secureTextEntry={isHidden}
      onSecureTextEntryChange={setIsHidden}
      keyboardType={getPasswordKeyboardType(!isHidden)}
      autoCapitalize="none"
      autoCorrect={false}
      spellCheck={false}
      // Browsers offer neither to keep such a text nor to fill in one that they have kept.
      autoComplete="one-time-code"
      submitBehavior="submit"
      // A letter with its accent typed apart goes as a whole, too: else the same password would come out in two ways.
      onChange={(text) => onChange?.(text.normalize('NFC').replace(PasswordRegex, ''))}
      {...props}
    />
  )
}
