/*
 * Draws placeholder rows, each with a circle and two pairs of text bars, and marks them as busy
 * for screen readers.
 */
import { Skeleton, Stack, XStack, YStack } from '@components/index'

/**
 * One entry for each row drawn; the numbers serve only as keys.
 */
const rows = [0, 1, 2]

/** Comes slowly: most lists are there before it is seen. */
export const TokenListSkeleton = () => (
  <YStack aria-busy px="$5" pt="$2" animation="slow" enterStyle={{ opacity: 0 }}>
    {rows.map((row) => (
      <XStack key={row} alignItems="center" gap="$3" height="$15">
        <Skeleton width="$10" height="$10" borderRadius="$full" />
        <Stack flex={1}>
          <Skeleton.BodyLg />
          <Skeleton.BodyMd />
        </Stack>
        <Stack alignItems="flex-end">
          <Skeleton.BodyLg />
          <Skeleton.BodyMd />
        </Stack>
      </XStack>
    ))}
  </YStack>
)
