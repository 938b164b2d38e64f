/*
 * Feeds a ListView with rows and a header that share one layout object. The header reports a
 * pressed heading, the sort state changes, and the data is ordered anew on render. Which row is
 * unfolded is also kept here, so that opening one folds the other.
 */
import { useState } from 'react'
import { ListView, type ListViewProps } from '@components/index'
import type { TableListLayout } from './TableListColumn'
import { TableListHeader, type SortDirection } from './TableListHeader'
import { TableListRow } from './TableListRow'

type TableListProps<Item> = TableListLayout<Item> &
  Pick<ListViewProps<Item>, 'scrollEnabled' | 'ListEmptyComponent' | 'ListFooterComponent'> & {
    data: readonly Item[]
    keyExtractor: (item: Item) => string
    onPress?: (item: Item, index: number) => void
    /** By sort key, the lowest first. Until a column is sorted, the items keep their order. */
    compare?: Partial<Record<string, (one: Item, other: Item) => number>>
  }

type Sort = { key: string; direction: SortDirection }

function sortItems<Item>({ data, compare }: TableListProps<Item>, { key, direction }: Sort) {
  const compareItems = compare?.[key]
  // A sort key without a comparer leaves the order as it was.
  if (!compareItems) return data
  const sign = direction === 'desc' ? -1 : 1
  // For rates 2 and 3 the comparer gives -1; descending flips it to 1, so 3 comes first. Equal
  // items keep their order, and toSorted returns a copy, so the caller's array stays untouched.
  return data.toSorted((one, other) => sign * compareItems(one, other))
}

/** List rows in columns, which sort by a press on their heading. At most one row is unfolded. */
export function TableList<Item>(props: TableListProps<Item>) {
  const { data, keyExtractor, onPress, compare, columns, rowGap, enableDrillIn, actions, ...others } = props
  const { expandable, ...list } = others
  const layout = { columns, rowGap, enableDrillIn, actions, expandable }
  const [sort, setSort] = useState<Sort>()
  // Holds the item's key and not its index, so the same item stays unfolded when sorting moves it.
  // This needs unique keys: items sharing one would unfold together.
  const [expandedKey, setExpandedKey] = useState<string>()
  return (
    <ListView
      {...list}
      data={sort ? sortItems(props, sort) : data}
      keyExtractor={keyExtractor}
      ListHeaderComponent={
        <TableListHeader
          {...layout}
          sortKey={sort?.key}
          sortDirection={sort?.direction}
          onSortChange={compare && ((key, direction) => setSort({ key, direction }))}
        />
      }
      renderItem={({ item, index }) => {
        const key = keyExtractor(item)
        const isExpanded = key === expandedKey
        return (
          <TableListRow
            {...layout}
            item={item}
            index={index}
            onPress={onPress}
            isExpanded={isExpanded}
            onToggleExpand={() => setExpandedKey(isExpanded ? undefined : key)}
          />
        )
      }}
    />
  )
}
