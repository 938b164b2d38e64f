/*
 * Draws a button that reads the clipboard, hands the text to `onChange` and then reports the
 * change as a paste.
 */
import { useIntl } from 'react-intl'
import { IconButton, Toast, useClipboard } from '@components/index'
import { EInputAddressChangeType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressInputPluginProps } from './AddressInputPluginProps'

/** Pastes a recipient. Not there where the clipboard can't be read. */
export function ClipboardPlugin({ onChange, onInputTypeChange, disabled, loading }: AddressInputPluginProps) {
  const { formatMessage } = useIntl()
  const { getClipboard, supportPaste } = useClipboard()
  // Stands after both hooks, since React needs them to run in the same order on each render.
  if (!supportPaste) return null
  const paste = async () => {
    try {
      // When the read fails, neither callback runs, so the field keeps its text and the user sees
      // the toast.
      onChange(await getClipboard())
      onInputTypeChange?.(EInputAddressChangeType.Paste)
    } catch {
      Toast.error({ title: formatMessage({ id: ETranslations.feedback_paste_failed }) })
    }
  }
  return (
    <IconButton
      icon="ClipboardOutline"
      title={formatMessage({ id: ETranslations.send_to_paste_tooltip })}
      variant="tertiary"
      disabled={disabled}
      loading={loading}
      onPress={paste}
    />
  )
}
