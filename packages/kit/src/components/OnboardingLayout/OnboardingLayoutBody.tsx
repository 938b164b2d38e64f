import type { ReactNode } from 'react'
import { Keyboard, YStack } from '@components/index'

type OnboardingLayoutBodyProps = {
  /** False for what uses all of a wide window. */
  constrained?: boolean
  /** False for what scrolls by itself. */
  scrollEnabled?: boolean
  /** Stays in sight beneath what scrolls. */
  footer?: ReactNode
  children?: ReactNode
}

const narrow = { width: '100%', maxWidth: 480, alignSelf: 'center' } as const

export function OnboardingLayoutBody({
  constrained = true,
  scrollEnabled = true,
  footer,
  children,
}: OnboardingLayoutBodyProps) {
  const width = constrained ? narrow : undefined
  const content = (
    <YStack flex={1} px="$5" pt="$2" pb="$3" {...width}>
      {children}
    </YStack>
  )
  return (
    <>
      {scrollEnabled ? (
        <Keyboard.AwareScrollView
          style={{ flex: 1 }}
          contentContainerStyle={{ flexGrow: 1 }}
          keyboardShouldPersistTaps="handled"
        >
          {content}
        </Keyboard.AwareScrollView>
      ) : (
        content
      )}
      {footer && (
        <YStack gap="$3" px="$5" pb="$2" {...width}>
          {footer}
        </YStack>
      )}
    </>
  )
}
