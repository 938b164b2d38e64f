import type { ReactNode } from 'react'
import { SizableText } from '@components/index'

/** Below a list: what it leaves out. */
export const ListNote = ({ children }: { children: ReactNode }) => (
  <SizableText px="$5" py="$3" size="$bodySm" color="$textSubdued">
    {children}
  </SizableText>
)
