import { Skeleton, XStack } from '@components/index'

/** In the shape of the network and the account that stand here otherwise. */
export const HeaderRightToolBarSkeleton = () => (
  <XStack alignItems="center" gap="$4">
    <Skeleton width="$6" height="$6" borderRadius="$full" $gtMd={{ width: '$20' }} />
    <Skeleton width="$6" height="$6" $gtMd={{ width: '$24', height: '$7' }} />
  </XStack>
)
