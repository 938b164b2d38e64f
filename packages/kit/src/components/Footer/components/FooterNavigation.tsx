import type { ReactNode } from 'react'
import { XStack } from '@components/index'

export const FooterNavigation = ({ children }: { children: ReactNode }) => (
  <XStack alignItems="center" gap="$2">
    {children}
  </XStack>
)
