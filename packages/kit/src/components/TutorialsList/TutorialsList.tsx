import type { ReactNode } from 'react'
import { SizableText, Stack, XStack, YStack, type StackProps } from '@components/index'

type Tutorial = { title: string; description?: string; children?: ReactNode }

/** Steps in their order. */
export const TutorialsList = ({
  tutorials,
  ...props
}: Omit<StackProps, 'children'> & { tutorials: Tutorial[] }) => (
  <YStack role="list" gap="$4" {...props}>
    {tutorials.map(({ title, description, children }, index) => (
      <XStack key={title} role="listitem" gap="$3">
        <Stack
          width="$6"
          height="$6"
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          borderRadius="$full"
          bg="$bgInfo"
        >
          <SizableText size="$bodySmMedium" color="$textInfo">
            {index + 1}
          </SizableText>
        </Stack>
        <YStack flex={1} gap="$1">
          <SizableText size={description ? '$headingMd' : '$bodyLg'}>{title}</SizableText>
          {description && <SizableText color="$textSubdued">{description}</SizableText>}
          {children}
        </YStack>
      </XStack>
    ))}
  </YStack>
)
