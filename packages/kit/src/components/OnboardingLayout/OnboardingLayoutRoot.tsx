import type { ReactNode } from 'react'
import { Page, YStack, type BoxSettings } from '@components/index'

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

export const OnboardingLayoutRoot = ({ children }: { children: ReactNode }) => (
  <Page fullPage>
    <YStack flex={1} alignItems="center" justifyContent="center" bg="$bgSubdued" $gtMd={{ p: '$5' }}>
      <YStack flex={1} width="100%" bg="$bgApp" overflow="hidden" {...card}>
        <YStack flex={1} pb={10} {...column}>
          <YStack flex={1} gap="$2" $gtMd={{ gap: '$5' }}>
            {children}
          </YStack>
        </YStack>
      </YStack>
    </YStack>
  </Page>
)
