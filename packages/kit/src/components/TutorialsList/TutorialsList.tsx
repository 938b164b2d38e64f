/*
 * Lays out steps as a numbered list. The number in the circle comes from the position in the
 * array, so reordering the array renumbers the steps. It is hidden from screen readers, which get
 * the list and listitem roles instead. Remaining stack props go to the outer YStack and can
 * override its gap.
 */
import type { ReactNode } from 'react'
import { SizableText, Stack, XStack, YStack, type StackProps } from '@components/index'

/**
 * The title is also the React key, so it has to be unique within one list.
 */
type Tutorial = { title: string; description?: string; children?: ReactNode }

/** Steps in their order. */
export const TutorialsList = ({
  tutorials,
  ...props
}: Omit<StackProps, 'children'> & { tutorials: Tutorial[] }) => (
  <YStack role="list" gap="$5" {...props}>
    {tutorials.map(({ title, description, children }, index) => (
      <XStack key={title} role="listitem" gap="$3">
        <Stack
          aria-hidden
          width="$7"
          height="$7"
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          borderRadius="$full"
          bg="$bgStrong"
        >
          <SizableText size="$bodyMdMedium">{index + 1}</SizableText>
        </Stack>
        <YStack flex={1} gap="$1">
          <SizableText size={description ? '$bodyLgMedium' : '$bodyLg'} py={description ? 0 : '$0.5'}>
            {title}
          </SizableText>
          {description && <SizableText color="$textSubdued">{description}</SizableText>}
          {children}
        </YStack>
      </XStack>
    ))}
  </YStack>
)
