/*
 * Draws a row of round placeholders with a bar beside each, eight unless told otherwise, and cuts
 * off those that don't fit the width.
 */
import { Skeleton, XStack } from '@components/index'

export const MarketTokenListNetworkSelectorNormalSkeleton = ({ count = 8 }: { count?: number }) => (
  <XStack aria-busy height="$11" alignItems="center" gap="$5" px="$3" overflow="hidden">
    {Array.from({ length: count }, (_, index) => (
      <XStack key={index} alignItems="center" gap="$2" flexShrink={0}>
        <Skeleton width="$5" height="$5" borderRadius="$full" />
        <Skeleton width="$12" height="$3" />
      </XStack>
    ))}
  </XStack>
)
