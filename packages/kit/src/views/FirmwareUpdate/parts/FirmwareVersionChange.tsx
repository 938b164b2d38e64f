/*
 * Writes two versions with an arrow between them. Both pass the same check, so either side can
 * turn into the translated word for unknown. The remaining text props reach the second version
 * alone and come after its defaults, so a caller can override its size or colour.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, type SizableTextProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { isShownVersion } from './isShownVersion'

/** From the version on the device to another one. */
export function FirmwareVersionChange({
  fromVersion,
  toVersion,
  ...look
}: SizableTextProps & { fromVersion: string; toVersion: string }) {
  const { formatMessage } = useIntl()
  // From '0.0.0' to '1.2.3' reads as the word for unknown, the arrow, then 1.2.3.
  const write = (version: string) =>
    isShownVersion(version) ? version : formatMessage({ id: ETranslations.global_unknown })
  return (
    <XStack alignItems="center" gap="$1.5">
      <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
        {write(fromVersion)}
      </SizableText>
      <Icon name="ArrowRightOutline" size="$4" color="$iconSubdued" />
      <SizableText size="$bodyMdMedium" fontVariant="tabular-nums" {...look}>
        {write(toVersion)}
      </SizableText>
    </XStack>
  )
}
