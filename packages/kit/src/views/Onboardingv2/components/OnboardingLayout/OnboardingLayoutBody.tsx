/*
 * Splits a page into a part that scrolls and takes the free height, and a footer placed outside of
 * it.
 */
import type { ReactNode } from 'react'
import { ScrollView, YStack } from '@components/index'

type OnboardingLayoutBodyProps = {
  /** False for what uses all of a wide window. */
  constrained?: boolean
  /** Stays in sight beneath what scrolls. */
  footer?: ReactNode
  children?: ReactNode
}

/**
 * Full width up to 480, then centred: a window of 360 gives 360, one of 1000 gives 480. Body and
 * footer share it so that their edges line up.
 */
const narrow = { width: '100%', maxWidth: 480, alignSelf: 'center' } as const

export function OnboardingLayoutBody({ constrained = true, footer, children }: OnboardingLayoutBodyProps) {
  const width = constrained ? narrow : undefined
  return (
    <>
      <ScrollView flex={1} keyboardShouldPersistTaps="handled" contentContainerStyle={{ flexGrow: 1 }}>
        <YStack flexGrow={1} px="$5" pt="$2" pb="$5" {...width}>
          {children}
        </YStack>
      </ScrollView>
      {footer && (
        <YStack gap="$3" px="$5" pb="$2" {...width}>
          {footer}
        </YStack>
      )}
    </>
  )
}
