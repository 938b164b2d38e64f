/*
 * Shows three placeholder rows, each with a square and two bars.
 */
import { Skeleton, XStack, YStack } from '@components/index'

/**
 * The first width of a pair is also its row's key, so it must differ between rows.
 */
const widths = [
  ['60%', '40%'],
  ['45%', '30%'],
  ['55%', '35%'],
] as const

export const ProtocolListSkeleton = () => (
  <YStack aria-busy px="$5" py="$2" gap="$5">
    {widths.map(([first, second]) => (
      <XStack key={first} alignItems="center" gap="$3">
        <Skeleton width="$10" height="$10" borderRadius="$2" />
        <YStack flex={1} gap="$2">
          <Skeleton width={first} height="$4" />
          <Skeleton width={second} height="$4" />
        </YStack>
      </XStack>
    ))}
  </YStack>
)
