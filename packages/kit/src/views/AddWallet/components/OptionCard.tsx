import {
  Icon,
  listItemPressStyle,
  SizableText,
  XStack,
  YStack,
  type IconName,
  type StackProps,
} from '@components/index'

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
    {...listItemPressStyle}
    onPress={onPress}
  >
    <XStack p="$2.5" borderRadius="$full" bg="$bgStrong">
      <Icon name={icon} />
    </XStack>
    <YStack flex={1} gap="$0.5">
      <SizableText size="$headingMd">{title}</SizableText>
      <SizableText color="$textSubdued">{description}</SizableText>
    </YStack>
    <Icon name="ChevronRightSmallOutline" color="$iconSubdued" />
  </XStack>
)
