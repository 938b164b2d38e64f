/*
 * Draws a choice as one large button: an icon in a circle, a title over its description, and an
 * arrow. At `$xs` the row wraps, the words get a full line below the icon, and the arrow goes.
 */
import {
  Icon,
  listItemPressStyle,
  SizableText,
  Stack,
  XStack,
  YStack,
  type IconName,
  type StackProps,
} from '@components/index'

/**
 * `onPress` goes to the whole row, so the parts inside need no handlers.
 */
type OptionCardProps = Pick<StackProps, 'onPress'> & {
  icon: IconName
  title: string
  description: string
}

/** One of the ways to go on. */
export const OptionCard = ({ icon, title, description, onPress }: OptionCardProps) => (
  <XStack
    role="button"
    alignItems="center"
    gap="$4"
    p="$4"
    borderWidth="$px"
    borderColor="$border"
    borderRadius="$4"
    $xs={{ flexWrap: 'wrap' }}
    {...listItemPressStyle}
    onPress={onPress}
  >
    <XStack p="$2.5" borderRadius="$full" bg="$bgStrong">
      <Icon name={icon} />
    </XStack>
    <YStack flex={1} gap="$0.5" $xs={{ flexBasis: '100%' }}>
      <SizableText size="$headingMd">{title}</SizableText>
      <SizableText color="$textSubdued">{description}</SizableText>
    </YStack>
    <Stack $xs={{ display: 'none' }}>
      <Icon name="ChevronRightSmallOutline" color="$iconSubdued" />
    </Stack>
  </XStack>
)
