import { Skeleton, YStack } from '@components/index'

export const BackupListLoading = () => (
  <YStack gap="$3" p="$5">
    {(['70%', '100%', '70%', '100%'] as const).map((width, row) => (
      // oxlint-disable-next-line react/no-array-index-key -- they never change
      <Skeleton key={row} width={width} height="$4" />
    ))}
  </YStack>
)
