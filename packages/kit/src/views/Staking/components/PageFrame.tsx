import type { ComponentType, ReactNode } from 'react'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'

/** What `usePromiseResult` tells with `watchLoading`. */
type PageResult = { result: unknown; isLoading: boolean | undefined }

type PageFrameProps = {
  LoadingSkeleton: ComponentType
  loading: boolean
  error: boolean
  onRefresh: () => unknown
  children: ReactNode
}

/** What was shown once stays while it is read anew. */
export const isLoadingState = ({ result, isLoading }: PageResult): boolean =>
  result === undefined && isLoading !== false

export const isErrorState = ({ result, isLoading }: PageResult): boolean =>
  result === undefined && isLoading === false

/** Holds the place of a page's content until it is there, or says that it can't be read. */
export function PageFrame({ LoadingSkeleton, loading, error, onRefresh, children }: PageFrameProps) {
  if (loading) {
    return (
      <UntilAnswered flex={1} onRetry={onRefresh}>
        <LoadingSkeleton />
      </UntilAnswered>
    )
  }
  return error ? <PageLoadFailure onRetry={() => onRefresh()} /> : children
}
