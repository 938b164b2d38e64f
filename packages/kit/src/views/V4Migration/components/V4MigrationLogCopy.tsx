import { Stack, type StackProps } from '@components/index'
import { MultipleClickStack } from '@kit/components/MultipleClickStack/MultipleClickStack'
import { useV4MigrationActions } from '../hooks/useV4MigrationActions'

/** For those who help somebody whose wallets didn't move: they know where to press. */
export function V4MigrationLogCopy(props: StackProps) {
  const { copyV4MigrationLogs } = useV4MigrationActions()
  return <MultipleClickStack {...props} onPress={copyV4MigrationLogs} />
}

export const V4MigrationLogCopyHeaderRight = () => (
  <V4MigrationLogCopy aria-hidden tabIndex={-1}>
    <Stack width="$6" height="$6" />
  </V4MigrationLogCopy>
)
