import type { ReactNode } from 'react'
import { useWindowDimensions } from 'react-native'
import { lowWindow, Page, YStack, type BoxSettings } from '@components/index'

/** On a wide window the page is a card, with lines to the left and right of what it holds. */
const card: BoxSettings = {
  $gtMd: {
    px: '$10',
    maxWidth: 1440,
    maxHeight: 1024,
    borderRadius: 40,
    boxShadow: '$floating',
    outlineWidth: 1,
    outlineStyle: 'solid',
    outlineColor: '$borderSubdued',
  },
}
const column: BoxSettings = {
  // On phones the header stands where it does on all other pages.
  pt: 'calc(env(safe-area-inset-top) + 4px)',
  $gtMd: { pt: 10, borderLeftWidth: 1, borderRightWidth: 1, borderColor: '$neutral4', borderStyle: 'solid' },
}

export function OnboardingLayoutRoot({ children }: { children: ReactNode }) {
  // Around a card, a phone on its side has no room for what is typed.
  const isCard = useWindowDimensions().height >= lowWindow
  return (
    <Page fullPage>
      <YStack
        flex={1}
        alignItems="center"
        justifyContent="center"
        bg="$bgSubdued"
        $gtMd={isCard ? { p: '$5' } : undefined}
      >
        <YStack flex={1} width="100%" bg="$bgApp" overflow="hidden" {...(isCard && card)}>
          <YStack flex={1} pb={10} {...column}>
            <YStack flex={1} gap="$2" $gtMd={isCard ? { gap: '$5' } : undefined}>
              {children}
            </YStack>
          </YStack>
        </YStack>
      </YStack>
    </Page>
  )
}
