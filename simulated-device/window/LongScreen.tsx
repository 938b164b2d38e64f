import type { ReactNode } from 'react'
import { ScrollView, SizableText } from '@components/index'

/** Scrolls what the device's small screen has no room for. */
export const LongScreen = ({ title, children }: { title: string; children: ReactNode }) => (
  <ScrollView flex={1} tabIndex={0} contentContainerStyle={{ gap: '$3', p: '$4' }}>
    <SizableText role="heading" aria-level={2} size="$headingMd">
      {title}
    </SizableText>
    {children}
  </ScrollView>
)
