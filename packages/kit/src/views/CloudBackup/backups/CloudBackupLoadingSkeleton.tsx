/*
 * Draws three placeholder rows, each with a longer line above a shorter one.
 */
import { Skeleton, YStack } from '@components/index'

export const CloudBackupLoadingSkeleton = () => (
  <YStack>
    {[0, 1, 2].map((row) => (
      <YStack key={row} minHeight={48} py="$2">
        <Skeleton.BodyLg width={180} />
        <Skeleton.BodyMd width={130} />
      </YStack>
    ))}
  </YStack>
)
