/*
 * A large text field for a private key whose value lives in the parent. Capitals, correction and
 * spell check are off, because a single changed letter would make another key. The caller's props
 * are spread last.
 */
import { useIntl } from 'react-intl'
import { TextAreaInput, type InputProps } from '@components/index'
import { useScanQrCode } from '@kit/hooks/scanQrCode/useScanQrCode'
import { useForgetAtLock } from '@kit/hooks/useForgetAtLock'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'

/** Shows dots in place of the key, unless the user wants to read it. */
export function PrivateKeyInput(props: Pick<InputProps, 'value' | 'onChangeText'>) {
  const intl = useIntl()
  const { start, PARSE_HANDLER_NAMES } = useScanQrCode()
  useRecoveryPhraseProtected()
  // The field holds no text itself, so what the hook hands over has to go to the parent like typed
  // text.
  useForgetAtLock((text) => props.onChangeText?.(text))
  // Also the accessible name, as a placeholder is gone once there is text.
  const label = intl.formatMessage({ id: ETranslations.form_enter_private_key_placeholder })
  return (
    <TextAreaInput
      size="large"
      numberOfLines={5}
      minHeight={160}
      aria-label={label}
      placeholder={label}
      autoCapitalize="none"
      autoComplete="off"
      autoCorrect={false}
      spellCheck={false}
      allowSecureTextEye
      allowPaste
      clearClipboardOnPaste
      allowScan
      startScanQrCode={() => start({ handlers: PARSE_HANDLER_NAMES.none })}
      {...props}
    />
  )
}
