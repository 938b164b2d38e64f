/*
 * Draws the lists of the signature record from what useGetSignatureSections returns. The hook owns
 * loading, filtering, retry and paging; this component owns the look, the choice of what stands in
 * an empty list, and the scroll when the filter changes.
 */
import { useEffect, useRef, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Empty, SectionHeader, Tabs, type SectionListHandle } from '@components/index'
import { EmptyLoadFailure, EmptySearch } from '@kit/components/Empty'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SignatureSection } from './groupBy'
import { SignatureSkeleton } from './SignatureSkeleton'
import type { useGetSignatureSections } from './useGetSignatureSections'

type SignatureListProps<Item extends { id: string; createdAt: number }> = {
  /**
   * Taken from the hook's return type, so a change to the hook shows up here as a type error.
   */
  list: ReturnType<typeof useGetSignatureSections<Item>>
  renderItem: (info: { item: Item }) => ReactNode
  emptyTitle: ETranslations
  emptyDescription: ETranslations
}

const keyOf = ({ id }: { id: string }) => id

/** What all lists of the record look like. */
export function SignatureList<Item extends { id: string; createdAt: number }>(
  props: SignatureListProps<Item>,
) {
  const { list, renderItem, emptyTitle, emptyDescription } = props
  const { sections, filter, isFiltered, isFailed, retry, onEndReached } = list
  const { formatMessage } = useIntl()
  const rows = useRef<SectionListHandle>(null)
  // Holds the last filter seen. It is a ref because writing it must not cause another render.
  const shownFilter = useRef(filter)
  useEffect(() => {
    // Going from undefined to a first filter is no change and does not scroll; going from one
    // filter to another does. Filters are compared by identity, so a new object with equal content
    // counts as another.
    const isOther = shownFilter.current !== undefined && shownFilter.current !== filter
    shownFilter.current = filter
    if (isOther) rows.current?.scrollToLocation({})
  }, [filter])

  const renderEmpty = () => {
    // Comes before the check for missing sections: a first load that fails may leave none, and the
    // skeleton would then stand there with no way to retry.
    if (isFailed) {
      const title = formatMessage({ id: ETranslations.global_an_error_occurred })
      return <EmptyLoadFailure title={title} description={undefined} onRetry={retry} />
    }
    // Undefined sections mean still loading, while an empty array means nothing was found and
    // falls through to the lines below.
    if (!sections) return <SignatureSkeleton />
    // Tells a filter without hits from a record that is empty altogether, which gets the caller's
    // own title and description.
    if (isFiltered) return <EmptySearch />
    return (
      <Empty
        icon="ClockAlertOutline"
        title={formatMessage({ id: emptyTitle })}
        description={formatMessage({ id: emptyDescription })}
      />
    )
  }
  return (
    <Tabs.SectionList<SignatureSection<Item>>
      ref={rows}
      sections={sections ?? []}
      keyExtractor={keyOf}
      renderItem={renderItem}
      renderSectionHeader={({ section }) => <SectionHeader title={section.title} mt="$2" />}
      SectionSeparatorComponent={null}
      ListEmptyComponent={renderEmpty()}
      estimatedItemSize={116}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.3}
      contentContainerStyle={{ pb: 20 }}
    />
  )
}
