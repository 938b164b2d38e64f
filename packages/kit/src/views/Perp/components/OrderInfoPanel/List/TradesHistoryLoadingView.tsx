import { Skeleton, YStack } from '@components/index'

/** Stands where a list will be. */
export const TradesHistoryLoadingView = () => (
  <YStack p="$5" gap="$3">
    <Skeleton width="100%" height="$5" />
    <Skeleton width="80%" height="$4" />
    <Skeleton width="60%" height="$3" />
  </YStack>
)
