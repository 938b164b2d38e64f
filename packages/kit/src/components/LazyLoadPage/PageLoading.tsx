import { Spinner, Stack } from '@components/index'
import { UntilAnswered } from '../UntilAnswered/UntilAnswered'
import { PageLoadFailure } from './PageLoadFailure'

type PageLoadingProps = {
  /** As `usePromiseResult` tells it with `watchLoading`. */
  isLoading: boolean | undefined
  onRetry: () => unknown
}

/** Holds the place of what a page shows until it is there, or says that it can't be read. */
export function PageLoading({ isLoading, onRetry }: PageLoadingProps) {
  if (isLoading === false) return <PageLoadFailure onRetry={() => onRetry()} />
  return (
    <UntilAnswered flex={1} onRetry={onRetry}>
      <Stack flex={1} alignItems="center" justifyContent="center">
        <Spinner size="large" />
      </Stack>
    </UntilAnswered>
  )
}
