import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { PasswordInput } from '../Password/PasswordInput'

type ConfirmPassphraseProps = {
  /** Typed twice: a slip would open yet another wallet, which nobody finds again. */
  isNew?: boolean
  onConfirm: (passphrase: string) => unknown
  switchOnDevice: () => unknown
  /** Given where a PIN of the device opens the hidden wallet, too. */
  switchToAttachedPin?: () => unknown
}

export function ConfirmPassphrase({
  isNew = false,
  onConfirm,
  switchOnDevice,
  switchToAttachedPin,
}: ConfirmPassphraseProps) {
  const { formatMessage } = useIntl()
  const [passphrase, setPassphrase] = useState('')
  const [repeated, setRepeated] = useState('')
  const [isDifferent, setIsDifferent] = useState(false)
  const format = (id: ETranslations) => formatMessage({ id })

  const confirm = () => {
    if (passphrase === '' || (isNew && repeated === '')) return
    if (isNew && repeated !== passphrase) setIsDifferent(true)
    else onConfirm(passphrase)
  }
  // By `onChangeText`, which takes every letter: the device may have been given any.
  return (
    <YStack gap="$5">
      <YStack gap="$3">
        <PasswordInput
          autoFocus
          takesAllLetters
          aria-label={format(ETranslations.global_enter_passphrase)}
          placeholder={format(ETranslations.global_enter_passphrase)}
          value={passphrase}
          onChangeText={(text) => {
            setPassphrase(text)
            setIsDifferent(false)
          }}
          onSubmitEditing={confirm}
        />
        {isNew && (
          <PasswordInput
            takesAllLetters
            aria-label={format(ETranslations.hardware_passphrase_repeat)}
            placeholder={format(ETranslations.hardware_passphrase_repeat)}
            value={repeated}
            error={isDifferent}
            onChangeText={(text) => {
              setRepeated(text)
              setIsDifferent(false)
            }}
            onSubmitEditing={confirm}
          />
        )}
        {isDifferent && (
          <SizableText role="alert" color="$textCritical">
            {format(ETranslations.hardware_passphrases_differ)}
          </SizableText>
        )}
      </YStack>
      <YStack gap="$2">
        <Button
          variant="primary"
          size="large"
          disabled={passphrase === '' || (isNew && repeated === '')}
          onPress={confirm}
        >
          {format(ETranslations.global_confirm)}
        </Button>
        <Button variant="tertiary" onPress={switchOnDevice}>
          {format(ETranslations.global_enter_on_device)}
        </Button>
        {switchToAttachedPin && (
          <Button variant="tertiary" onPress={switchToAttachedPin}>
            {format(ETranslations.hardware_attached_pin)}
          </Button>
        )}
      </YStack>
    </YStack>
  )
}
