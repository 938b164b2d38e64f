import { Skeleton, XStack, YStack } from '@components/index'

const rows = [0, 1, 2, 3]

/** While nothing is known yet. */
export const TxHistoryListSkeleton = () => (
  <YStack aria-busy px="$5" pt="$2">
    {rows.map((row) => (
      <XStack key={row} alignItems="center" gap="$3" py="$2">
        <Skeleton width="$10" height="$10" borderRadius="$full" />
        <YStack flex={1}>
          <Skeleton.BodyLg />
          <Skeleton.BodyMd />
        </YStack>
        <YStack alignItems="flex-end">
          <Skeleton.BodyLg />
          <Skeleton.BodyMd />
        </YStack>
      </XStack>
    ))}
  </YStack>
)
