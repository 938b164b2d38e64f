import { useCallback, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { MovingRows, SectionList, type SectionListProps } from '@components/index'
import { convertToSectionGroups, getFilteredHistoryBySearchKey, type HistorySection } from '@chains/display'
import { useSearchKeyAtom } from '@kit/states/jotai/contexts/historyList'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { EmptyHistory, EmptySearch } from '../Empty'
import { HistoryListFooter, type HistoryOwner } from './HistoryListFooter'
import { TxHistoryListItem, type TxHistoryListItemProps } from './TxHistoryListItem'
import { TxHistoryListSkeleton } from './TxHistoryListSkeleton'
import { TxHistoryListViewSectionHeader } from './TxHistoryListViewSectionHeader'
import { useIsHistoryUntold } from './useIsHistoryUntold'

type TxHistoryListViewProps = Omit<TxHistoryListItemProps, 'historyTx' | 'onPress'> &
  Omit<SectionListProps<HistorySection>, 'sections' | 'renderItem'> & {
    /** Newest first. */
    data: AccountHistoryTx[]
    /** Nothing is known yet, so that an empty list doesn't mean that there is nothing. */
    isLoading?: boolean
    onPressHistory?: (historyTx: AccountHistoryTx) => unknown
    owner?: HistoryOwner
  }

const keyOf = ({ id }: AccountHistoryTx) => id
const renderSectionHeader = (info: { section: HistorySection; index: number }) => (
  <TxHistoryListViewSectionHeader {...info} />
)

/** An account's transactions by day. Stands inside of a history-list store. */
export function TxHistoryListView(props: TxHistoryListViewProps) {
  const { data, isLoading = false, onPressHistory, owner, ...others } = props
  const { showIcon, tableLayout, hideValue = true, ...list } = others
  const intl = useIntl()
  const [searchKey] = useSearchKeyAtom()
  const isUntold = useIsHistoryUntold({ networkId: owner?.networkId })
  const sections = useMemo(
    () =>
      convertToSectionGroups({
        items: getFilteredHistoryBySearchKey({ history: data, searchKey }),
        // The user's days change with the time zone, and the formatter with them.
        formatDate: (time) => intl.formatDate(time, { dateStyle: 'medium' }),
      }),
    [data, searchKey, intl],
  )
  const renderItem = useCallback(
    ({ item }: { item: AccountHistoryTx }) => (
      <TxHistoryListItem
        historyTx={item}
        onPress={onPressHistory}
        showIcon={showIcon}
        tableLayout={tableLayout}
        hideValue={hideValue}
      />
    ),
    [onPressHistory, showIcon, tableLayout, hideValue],
  )
  const renderEmpty = () => {
    if (isLoading) return <TxHistoryListSkeleton />
    if (data.length > 0) return <EmptySearch />
    return <EmptyHistory isUntold={isUntold} />
  }
  return (
    <MovingRows keys={sections.flatMap((section) => ['header', ...section.data.map(keyOf)])}>
      <SectionList
        estimatedItemSize={60}
        SectionSeparatorComponent={null}
        ListEmptyComponent={renderEmpty()}
        ListFooterComponent={owner && <HistoryListFooter owner={owner} />}
        {...list}
        sections={sections}
        keyExtractor={keyOf}
        renderItem={renderItem}
        renderSectionHeader={renderSectionHeader}
      />
    </MovingRows>
  )
}
