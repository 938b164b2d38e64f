import type { ReactNode } from 'react'
import { XStack } from '@components/index'
import { SignatureConfirmItem } from './SignatureConfirmItem'

/** What has to come first but rarely surprises, on a line of its own: the payment itself needs the room. */
export const SummaryLine = ({ label, children }: { label: string; children: ReactNode }) => (
  <XStack justifyContent="space-between" alignItems="center" flexWrap="wrap" columnGap="$4">
    <SignatureConfirmItem.Label>{label}</SignatureConfirmItem.Label>
    <XStack alignItems="center" columnGap="$2" minWidth={0} flexShrink={1} $xs={{ flexWrap: 'wrap' }}>
      {children}
    </XStack>
  </XStack>
)
