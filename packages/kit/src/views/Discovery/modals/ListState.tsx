import type { ReactNode } from 'react'
import { Spinner, Stack } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'

type ListStateProps = {
  /** Missing until they were read. */
  items: readonly unknown[] | undefined
  isLoading: boolean | undefined
  onRetry: () => unknown
  children: ReactNode
}

/** Holds the place of a list until its items are there, or says that they can't be read. */
export function ListState({ items, isLoading, onRetry, children }: ListStateProps) {
  if (items) return children
  if (isLoading === false) return <PageLoadFailure onRetry={() => onRetry()} />
  return (
    <Stack flex={1} alignItems="center" justifyContent="center">
      <Spinner size="large" />
    </Stack>
  )
}
