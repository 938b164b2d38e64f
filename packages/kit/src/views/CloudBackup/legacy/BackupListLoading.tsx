import { Skeleton, YStack } from '@components/index'

export const BackupListLoading = () => (
  <YStack gap="$3" p="$5">
    {(['70%', '100%', '70%', '100%'] as const).map((width, row) => (
      <Skeleton key={row} width={width} height="$4" />
    ))}
  </YStack>
)
