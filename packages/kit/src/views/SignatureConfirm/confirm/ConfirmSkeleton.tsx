/*
 * Draws five placeholder rows of two lines each; the row names serve only as keys.
 */
import { Skeleton, YStack } from '@components/index'

const rows = ['network', 'sender', 'amount', 'recipient', 'fee']

export const ConfirmSkeleton = () => (
  <YStack gap="$5">
    {rows.map((row) => (
      <YStack key={row}>
        <Skeleton.BodyMd />
        <Skeleton.BodyLg width="70%" />
      </YStack>
    ))}
  </YStack>
)
