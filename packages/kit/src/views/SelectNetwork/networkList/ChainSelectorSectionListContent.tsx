/*
 * Draws ready-made sections of networks as one scrolling list, and leaves loading, searching and
 * grouping to its callers. Each network becomes a NetworkRow unless the caller draws it in its own
 * way. The section decides on the title and on whether its rows can be pressed.
 */
import { useCallback, type ReactElement, type ReactNode, type Ref } from 'react'
import { useIntl } from 'react-intl'
import { Empty, SectionHeader, SectionList, type SectionListHandle } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { NetworkSection } from './buildNetworkSections'
import type { NetworkHit } from './createNetworkSearch'
import { CELL_HEIGHT } from './layout'
import { NetworkRow } from './NetworkRow'

type ChainSelectorSectionListContentProps = {
  sections: NetworkSection[]
  /** Has the check mark. */
  networkId?: string
  onPressItem?: (network: ServerNetwork) => unknown
  /** In place of the ordinary row. */
  renderNetwork?: (info: { item: NetworkHit; section: NetworkSection }) => ReactNode
  header?: ReactElement | null
  footer?: ReactElement
  /** The first load isn't over. */
  isLoading?: boolean
  /**
   * Counts a header for each section, titled or not. With two networks in the first section, the
   * first network of the second one has index 4.
   */
  initialScrollIndex?: number
  listRef?: Ref<SectionListHandle>
}

/**
 * The id alone is the key, so a network that stood in two sections would give two rows the same
 * key.
 */
const keyOf = ({ id }: ServerNetwork) => id
/**
 * A section without a title, such as the frequently used networks or the hits of a search, gets no
 * header.
 */
const renderSectionHeader = ({ section: { title } }: { section: NetworkSection }) =>
  title && <SectionHeader title={title} mt="$2" />

const NoResults = () => {
  const { formatMessage } = useIntl()
  return <Empty icon="SearchOutline" title={formatMessage({ id: ETranslations.global_no_results })} />
}

export function ChainSelectorSectionListContent(props: ChainSelectorSectionListContentProps) {
  const { sections, networkId, onPressItem, renderNetwork, header, footer, isLoading, ...list } = props
  const { initialScrollIndex, listRef } = list
  // The ordinary row also steps in where renderNetwork returns null or undefined, so a caller can
  // replace some rows and leave the rest.
  const renderItem = useCallback(
    (info: { item: NetworkHit; section: NetworkSection }) =>
      renderNetwork?.(info) ?? (
        <NetworkRow
          network={info.item}
          isChosen={info.item.id === networkId}
          isUnavailable={info.section.isUnavailable}
          onPress={onPressItem}
        />
      ),
    [renderNetwork, networkId, onPressItem],
  )
  // An empty list means no results only once loading is over; until then its place stays blank.
  return (
    <SectionList
      ref={listRef}
      flex={1}
      sections={sections}
      keyExtractor={keyOf}
      renderItem={renderItem}
      renderSectionHeader={renderSectionHeader}
      SectionSeparatorComponent={null}
      estimatedItemSize={CELL_HEIGHT}
      initialScrollIndex={initialScrollIndex}
      keyboardShouldPersistTaps="handled"
      ListHeaderComponent={header}
      ListEmptyComponent={isLoading ? null : <NoResults />}
      ListFooterComponent={footer}
      ListFooterComponentStyle={{ pb: '$2' }}
    />
  )
}
