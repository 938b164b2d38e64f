/*
 * Stands in for the notification list while it loads: four gray rows, each a round picture and two
 * lines of text.
 */
import { Skeleton, XStack, YStack } from '@components/index'

const rows = [0, 1, 2, 3]

export const NotificationListSkeleton = () => (
  <YStack aria-busy px="$5">
    {rows.map((row) => (
      <XStack key={row} gap="$3" py="$3">
        <Skeleton width="$10" height="$10" borderRadius="$full" />
        <YStack flex={1}>
          <Skeleton.BodyLg width="45%" />
          <Skeleton.BodyMd width="80%" />
        </YStack>
      </XStack>
    ))}
  </YStack>
)
