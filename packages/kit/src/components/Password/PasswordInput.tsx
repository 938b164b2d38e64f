import { useState } from 'react'
import { Input, type InputProps } from '@components/index'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { PasswordRegex } from '@shared/constants/password'
import { getPasswordKeyboardType } from './getPasswordKeyboardType'

type PasswordInputProps = InputProps & {
  /** As they are typed. Else only the ASCII ones, as the app password has them. */
  takesAllLetters?: boolean
}

export function PasswordInput({ onChange, takesAllLetters = false, ...props }: PasswordInputProps) {
  const [isHidden, setIsHidden] = useState(true)
  const keyboardType = getPasswordKeyboardType(!isHidden)
  useForgetAtLock((text) => {
    onChange?.(text)
    props.onChangeText?.(text)
  })
  return (
    <Input
      size="large"
      allowSecureTextEye
      secureTextEntry={isHidden}
      onSecureTextEntryChange={setIsHidden}
      keyboardType={takesAllLetters && keyboardType === 'ascii-capable' ? 'default' : keyboardType}
      autoCapitalize="none"
      autoCorrect={false}
      spellCheck={false}
      // Browsers offer neither to keep such a text nor to fill in one that they have kept.
      autoComplete="one-time-code"
      submitBehavior="submit"
      // A letter with its accent typed apart goes as a whole, too: else the same password would come out in two ways.
      onChange={(typed) =>
        onChange?.(takesAllLetters ? typed : typed.normalize('NFC').replace(PasswordRegex, ''))
      }
      {...props}
    />
  )
}
