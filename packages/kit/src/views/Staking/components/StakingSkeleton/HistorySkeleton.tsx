/*
 * Draws three placeholder rows, each with a square picture and two short lines on either side, and
 * marks them `aria-busy` so that assistive technology can tell the content is still loading.
 */
import { Skeleton, XStack, YStack } from '@components/index'

const HistorySkeletonItem = () => (
  <XStack alignItems="center" gap="$3">
    <Skeleton width={40} height={40} borderRadius="$3" />
    <YStack flex={1} gap="$2">
      <Skeleton width={60} height={12} />
      <Skeleton width={50} height={12} />
    </YStack>
    <YStack gap="$2" alignItems="flex-end">
      <Skeleton width={60} height={12} />
      <Skeleton width={50} height={12} />
    </YStack>
  </XStack>
)

export const HistorySkeleton = () => (
  <YStack aria-busy width="100%" px="$5" gap="$5">
    <HistorySkeletonItem />
    <HistorySkeletonItem />
    <HistorySkeletonItem />
  </YStack>
)
