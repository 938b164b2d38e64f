/*
 * Gives the developer tab's sections a common look: a level 2 heading above a bordered box that
 * holds the children.
 */
import type { ReactNode } from 'react'
import { SizableText, YStack } from '@components/index'

export const PartContainer = ({ title, children }: { title: string; children: ReactNode }) => (
  <YStack gap="$3">
    <SizableText role="heading" aria-level={2} size="$headingMd">
      {title}
    </SizableText>
    <YStack gap="$5" p="$4" borderWidth={1} borderColor="$border" borderRadius="$2">
      {children}
    </YStack>
  </YStack>
)
