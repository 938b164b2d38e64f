/*
 * Draws a list of short explanations, each with a title, a text and an icon if it names one. The
 * caller's stack props come after the defaults and so replace them: `mt="$3"` wins over `$8`.
 */
import { Icon, SizableText, XStack, YStack, type IconName, type StackProps } from '@components/index'

type TutorialItem = { title: string; description: string; iconName?: IconName }

type TutorialsProps = Omit<StackProps, 'children'> & {
  /** Their titles differ. */
  list: readonly TutorialItem[]
}

/** Explains what stands above it. */
export const Tutorials = ({ list, ...props }: TutorialsProps) => (
  <YStack role="list" mt="$8" gap="$5" {...props}>
    {list.map(({ title, description, iconName }) => (
      <XStack key={title} role="listitem" gap="$3">
        {iconName && <Icon name={iconName} size="$6" color="$iconSubdued" flexShrink={0} />}
        <YStack flex={1} gap="$1">
          <SizableText size="$bodyLgMedium">{title}</SizableText>
          <SizableText color="$textSubdued">{description}</SizableText>
        </YStack>
      </XStack>
    ))}
  </YStack>
)
