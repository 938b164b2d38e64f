import { Skeleton, Stack, YStack } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'

const rows = [0, 1, 2, 3, 4]

/** Stands where the accounts will be, or says why there are none. */
export function PreviewPlaceholder({ failure, onRetry }: { failure?: string; onRetry: () => unknown }) {
  if (failure !== undefined) return <EmptyFailure title={failure} onRetry={onRetry} />
  return (
    <YStack aria-busy px="$5">
      {rows.map((row) => (
        <Stack key={row} py="$2">
          <Skeleton.BodyLg />
          <Skeleton.BodyMd width="$60" />
        </Stack>
      ))}
    </YStack>
  )
}
