/*
 * Arranges two given nodes by the `md` flag, which sets direction, column sizes and order.
 */
import type { ReactNode } from 'react'
import { Stack, useMedia, YStack, type SpaceValue } from '@components/index'

type ResponsiveTwoColumnLayoutProps = {
  leftColumn: ReactNode
  rightColumn: ReactNode
  gap?: SpaceValue
  /** At both sides. */
  p?: SpaceValue
  /**
   * Has an effect only when stacked; in a row the left column stays first.
   */
  reverseOnMobile?: boolean
}

/** Two columns of one height; on phones one stands above the other. */
export function ResponsiveTwoColumnLayout({
  leftColumn,
  rightColumn,
  gap = '$5',
  p = '$5',
  reverseOnMobile = false,
}: ResponsiveTwoColumnLayoutProps) {
  const { md } = useMedia()
  // Equal growth from a basis of 0 gives both the same width whatever they hold, and `minWidth: 0`
  // lets long content shrink.
  const column = md ? undefined : ({ flexGrow: 1, flexBasis: 0, minWidth: 0 } as const)
  // The keys let React move the columns when their order flips, so they keep their state.
  const left = (
    <YStack key="left" {...column}>
      {leftColumn}
    </YStack>
  )
  const right = (
    <YStack key="right" {...column}>
      {rightColumn}
    </YStack>
  )
  return (
    <Stack flexDirection={md ? 'column' : 'row'} gap={gap} px={p}>
      {md && reverseOnMobile ? [right, left] : [left, right]}
    </Stack>
  )
}
