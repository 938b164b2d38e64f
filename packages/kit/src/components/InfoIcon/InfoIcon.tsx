import { useIntl } from 'react-intl'
import {
  InteractiveIcon,
  Popover,
  SizableText,
  Tooltip,
  useMedia,
  YStack,
  type SizeToken,
} from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type InfoIconProps = {
  onPress?: () => void
  size?: SizeToken
  tooltip?: string | { title?: string; content: string }
}

/** Explains what it stands beside. */
export function InfoIcon({ onPress, size = '$5', tooltip }: InfoIconProps) {
  const { formatMessage } = useIntl()
  const { gtMd } = useMedia()
  const { title = formatMessage({ id: ETranslations.global_info }), content } =
    typeof tooltip === 'string' ? { content: tooltip } : { content: '', ...tooltip }
  const icon = <InteractiveIcon icon="InfoCircleOutline" title={title} size={size} onPress={onPress} />
  if (!tooltip) return icon
  if (gtMd) return <Tooltip renderTrigger={icon} renderContent={content} />
  return (
    <Popover
      title={title}
      placement="top"
      renderTrigger={icon}
      renderContent={
        <YStack px="$5" pb="$5">
          <SizableText size="$bodyLg">{content}</SizableText>
        </YStack>
      }
    />
  )
}
