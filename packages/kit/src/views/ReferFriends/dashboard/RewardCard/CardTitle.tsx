/*
 * Draws a card's heading row above its description. Given `onPress`, the row alone becomes a
 * button, and the description stays outside the press area. The row is then at least 44 high, and
 * negative margins take back the space this adds.
 */
import { Icon, listItemPressStyle, SizableText, XStack, YStack, type IconName } from '@components/index'

type CardTitleProps = {
  icon: IconName
  title: string
  description: string
  /**
   * Shown by default even without `onPress`; a title that leads nowhere has to pass `false`.
   */
  showChevron?: boolean
  onPress?: () => void
}

export const CardTitle = ({ icon, title, description, showChevron = true, onPress }: CardTitleProps) => (
  <YStack gap="$1">
    <XStack
      alignItems="center"
      gap="$2"
      {...(onPress && {
        ...listItemPressStyle,
        role: 'button',
        minHeight: 44,
        my: '$-2.5',
        mx: '$-2',
        px: '$2',
        borderRadius: '$2',
        onPress,
      })}
    >
      <Icon name={icon} size="$5" color="$iconSubdued" flexShrink={0} />
      <SizableText role="heading" aria-level={3} size="$headingMd" flex={1} minWidth={0}>
        {title}
      </SizableText>
      {showChevron && <Icon name="ChevronRightOutline" size="$5" color="$iconSubdued" flexShrink={0} />}
    </XStack>
    <SizableText size="$bodyMd" color="$textSubdued">
      {description}
    </SizableText>
  </YStack>
)
