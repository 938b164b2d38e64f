/*
 * Draws the copy icon, or nothing when `visible` is false; what a press copies, and any check
 * before it, is up to `onPress`.
 */
import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function CopyButton({ onPress, visible }: { onPress: () => unknown; visible: boolean }) {
  const intl = useIntl()
  if (!visible) return null
  return (
    <IconButton
      icon="Copy3Outline"
      title={intl.formatMessage({ id: ETranslations.global_copy_address })}
      size="small"
      variant="tertiary"
      onPress={onPress}
    />
  )
}
