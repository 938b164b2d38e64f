/*
 * Writes a label above a large number, and shows 0 like any other total.
 */
import { SizableText, YStack } from '@components/index'

export const ReferredTotal = ({ label, total }: { label: string; total: number }) => (
  <YStack px="$5" py="$5" gap="$1">
    <SizableText color="$textSubdued">{label}</SizableText>
    <SizableText size="$heading5xl" fontVariant="tabular-nums">
      {total}
    </SizableText>
  </YStack>
)
