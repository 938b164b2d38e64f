/*
 * Shows a badge icon whose translated meaning opens in a tooltip on wide screens and in a popover
 * on all others. gtMd picks the branch, and both use the same icon and text.
 */
import { useIntl } from 'react-intl'
import {
  Icon,
  Popover,
  SizableText,
  Stack,
  Tooltip,
  useMedia,
  YStack,
  type SizeToken,
} from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

const icon = { name: 'BadgeRecognizedSolid', color: '$iconSuccess' } as const

/** Says what it means when the mouse rests on it, or a finger presses it. */
export function CommunityRecognizedBadge({ size = '$4' }: { size?: SizeToken }) {
  const { formatMessage } = useIntl()
  const { gtMd } = useMedia()
  const text = formatMessage({ id: ETranslations.dexmarket_communityRecognized })
  if (gtMd) {
    return (
      <Tooltip
        placement="top"
        renderTrigger={<Icon {...icon} size={size} />}
        renderContent={<SizableText size="$bodySm">{text}</SizableText>}
      />
    )
  }
  // The trigger carries a role and a label of its own, since the icon has no text. hitSlop widens
  // the area that takes a press by 14 on each side without making the badge bigger.
  return (
    <Popover
      placement="top"
      renderTrigger={
        <Stack role="button" aria-label={text} hitSlop={{ top: 14, bottom: 14, left: 14, right: 14 }}>
          <Icon {...icon} size={size} />
        </Stack>
      }
      renderContent={
        <YStack p="$5" gap="$3">
          <Icon {...icon} size="$8" />
          <SizableText size="$bodyLgMedium">{text}</SizableText>
        </YStack>
      }
    />
  )
}
