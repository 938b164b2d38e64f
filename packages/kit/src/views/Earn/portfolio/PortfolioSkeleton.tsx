import { Skeleton, XStack, YStack } from '@components/index'

const rows = [0, 1]

const PortfolioSkeletonItem = () => (
  <YStack gap="$4">
    <XStack alignItems="center" gap="$2.5">
      <Skeleton width="$5" height="$5" borderRadius="$1" />
      <Skeleton width={120} height="$5" />
    </XStack>
    {rows.map((row) => (
      <XStack key={row} alignItems="center" gap="$3">
        <Skeleton width="$10" height="$10" borderRadius="$2" />
        <YStack flex={1} gap="$2">
          <Skeleton width="70%" height="$4" />
          <Skeleton width="50%" height="$4" />
        </YStack>
      </XStack>
    ))}
  </YStack>
)

export const PortfolioSkeleton = () => (
  <YStack aria-busy gap="$8">
    <PortfolioSkeletonItem />
    <PortfolioSkeletonItem />
  </YStack>
)
