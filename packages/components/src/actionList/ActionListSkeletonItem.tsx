import { Skeleton } from '../primitives/Skeleton'
import { Stack } from '../primitives/stacks'

/** Holds the place of an action that is still being looked up. */
export const ActionListSkeletonItem = () => (
  <Stack mx="$2" my="$1" height="$8" borderRadius="$2" overflow="hidden">
    <Skeleton width="100%" height="100%" />
  </Stack>
)
