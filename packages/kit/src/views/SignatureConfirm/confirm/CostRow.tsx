import type { ReactNode } from 'react'
import { SizableText, Skeleton, XStack, YStack } from '@components/index'

/** What something costs: names stand on the left, amounts under each other on the right. */
export const CostRow = ({
  name,
  amounts,
  isTotal = false,
  value,
  children,
}: {
  name: string
  /** Missing while they are unknown. */
  amounts?: string[]
  isTotal?: boolean
  /** In the user's currency. */
  value?: string
  /** Beside the name. */
  children?: ReactNode
}) => (
  <XStack justifyContent="space-between" flexWrap="wrap" columnGap="$3">
    <XStack alignItems="center" alignSelf="flex-start" flexWrap="wrap" gap="$1" maxWidth="100%">
      <SizableText color={isTotal ? '$text' : '$textSubdued'}>{name}</SizableText>
      {children}
    </XStack>
    <YStack alignItems="flex-end" ml="auto" maxWidth="100%">
      {amounts ? (
        amounts.map((amount) => (
          <SizableText
            key={amount}
            size={isTotal ? '$headingSm' : '$bodyMd'}
            textAlign="right"
            fontVariant="tabular-nums"
          >
            {amount}
          </SizableText>
        ))
      ) : (
        <Skeleton.BodyMd />
      )}
      {value && (
        <SizableText color="$textSubdued" fontVariant="tabular-nums">
          {value}
        </SizableText>
      )}
    </YStack>
  </XStack>
)
