import { Skeleton, XStack, YStack } from '@components/index'

/** Holds the place of a product: its rate, its chart and what is known of it. */
export const OverviewSkeleton = () => (
  <YStack aria-busy width="100%" px="$5" py="$3" gap="$8">
    <YStack gap="$3">
      <Skeleton width={88} height={16} />
      <Skeleton width={160} height={32} />
    </YStack>
    <Skeleton width="100%" height={180} borderRadius="$4" />
    {[0, 1].map((block) => (
      <YStack key={block} gap="$4">
        <Skeleton width={120} height={20} />
        <XStack gap="$4">
          <YStack flex={1} gap="$2">
            <Skeleton width="60%" height={12} />
            <Skeleton width="80%" height={16} />
          </YStack>
          <YStack flex={1} gap="$2">
            <Skeleton width="60%" height={12} />
            <Skeleton width="80%" height={16} />
          </YStack>
        </XStack>
      </YStack>
    ))}
  </YStack>
)
