/*
 * Puts a level-two heading above its children. The titleProps are spread last, so they win over
 * the heading's own size, colour, padding and even its role and level.
 */
import type { ReactNode } from 'react'
import { SizableText, Stack, YStack, type SizableTextProps } from '@components/index'

export type SectionProps = { title: string; titleProps?: SizableTextProps; children?: ReactNode }

export const Section = ({ title, titleProps, children }: SectionProps) => (
  <YStack>
    <SizableText
      role="heading"
      aria-level={2}
      size="$headingSm"
      color="$textSubdued"
      px="$4"
      pt="$5"
      pb="$2"
      {...titleProps}
    >
      {title}
    </SizableText>
    <Stack>{children}</Stack>
  </YStack>
)
