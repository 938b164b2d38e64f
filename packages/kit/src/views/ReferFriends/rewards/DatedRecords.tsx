/*
 * Shows paged records in sections with a title, as formatSections groups them. The pages come from
 * useRecordPages in the caller; this component holds no state of its own. Reaching the end asks
 * for more, and a failed further page leaves the records in place with a retry below them.
 */
import type { ReactElement, ReactNode } from 'react'
import { SectionHeader, SectionList } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { formatSections } from './formatSections'
import type { useRecordPages } from './useRecordPages'

/**
 * Item is passed through to the hook's type, while its second type argument doesn't matter for
 * these fields.
 */
type Pages<Item> = Pick<
  ReturnType<typeof useRecordPages<Item, unknown>>,
  'first' | 'items' | 'isLoading' | 'run' | 'loadMore' | 'hasMoreFailed'
>

export type DatedRecordsProps<Item> = {
  pages: Pages<Item>
  renderItem: (info: { item: Item }) => ReactNode
  header?: ReactElement
  empty: ReactElement
}

/** Records by day. Further ones are read when the end comes near. */
export function DatedRecords<Item extends { createdAt: string }>(props: DatedRecordsProps<Item>) {
  const { pages, renderItem, header, empty } = props
  const { first, items, isLoading, run, loadMore, hasMoreFailed } = pages
  // Separates "not read yet" from "read, but without records": empty can appear only once a first
  // page is there.
  if (!first) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <SectionList
      flex={1}
      sections={formatSections(items)}
      renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
      renderItem={renderItem}
      ListHeaderComponent={header}
      ListEmptyComponent={empty}
      ListFooterComponent={hasMoreFailed ? <EmptyLoadFailure onRetry={loadMore} /> : undefined}
      onEndReached={() => void loadMore()}
    />
  )
}
