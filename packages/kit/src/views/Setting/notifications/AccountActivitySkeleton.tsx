/*
 * Stands in for the account list while it loads: three rows with a grey avatar and name, and a
 * disabled switch that screen readers skip.
 */
import { Icon, Skeleton, Switch, XStack, YStack } from '@components/index'

const rows = [0, 1, 2]

export const AccountActivitySkeleton = () => (
  <YStack aria-busy px="$5">
    {rows.map((row) => (
      <XStack key={row} alignItems="center" gap="$3" minHeight={60}>
        <Skeleton width="$10" height="$10" />
        <YStack flex={1}>
          <Skeleton.BodyLg />
        </YStack>
        <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
        <Switch size="small" disabled aria-hidden />
      </XStack>
    ))}
  </YStack>
)
