/*
 * Draws three grey rows in the shape of results, a circle and two bars each, and marks them as
 * busy for screen readers.
 */
import { Skeleton, XStack, YStack } from '@components/index'

const rows = [0, 1, 2]

/** Stands where results are about to be. */
export const ResultSkeleton = () => (
  <YStack aria-busy>
    {rows.map((row) => (
      <XStack key={row} alignItems="center" gap="$3" px="$5" minHeight={60}>
        <Skeleton width="$10" height="$10" borderRadius="$full" />
        <YStack gap="$2">
          <Skeleton width="$32" height="$4" />
          <Skeleton width="$20" height="$3" />
        </YStack>
      </XStack>
    ))}
  </YStack>
)
