/*
 * Renders the row of titles and keeps track of which column is sorted. The row knows only that
 * column's name, while each column keeps its own order, which counts as long as the row names it.
 * A press works out the next order, stores both and tells the column's handler. No records are
 * sorted here: that is left to the handler.
 */
import { memo, useState } from 'react'
import { focusRing } from '../button/buttonVariants'
import type { StackProps } from '../primitives/createStack'
import { XStack } from '../primitives/stacks'
import { Column } from './Column'
import type { ETableSortType } from './ETableSortType'
import { getNextSortOrder } from './getNextSortOrder'
import { defaultColumnWidth, presentColumns, type TableColumn, type TableColumns } from './TableColumn'

type HeaderHandlers = {
  /** Makes the column one that can be sorted. Told nothing when its sorting ends. */
  onSortTypeChange?: (order: ETableSortType | undefined) => void
}

export type TableHeaderRowProps<Item> = {
  columns: TableColumns<Item>
  onHeaderRow?: (column: TableColumn<Item>, index: number) => HeaderHandlers | undefined
  rowProps?: StackProps
  headerRowProps?: StackProps
}

type HeaderColumnProps<Item> = Pick<TableHeaderRowProps<Item>, 'onHeaderRow'> & {
  column: TableColumn<Item>
  index: number
  /**
   * The sorted column's `dataIndex`, or empty when none is sorted.
   */
  selectedColumn: string
  setSelectedColumn: (name: string) => void
}

const ariaSorts = { asc: 'ascending', desc: 'descending' } as const

function HeaderColumn<Item>(props: HeaderColumnProps<Item>) {
  const { column, index, onHeaderRow, selectedColumn, setSelectedColumn } = props
  const { dataIndex, title, align, columnWidth = defaultColumnWidth, columnProps, disabledSorts } = column
  const [ownOrder, setOwnOrder] = useState<ETableSortType>()
  // An order left from earlier is void once another column is selected. With name at `asc`, a
  // press on price and then on name gives name `desc`, as from unsorted.
  const order = selectedColumn === dataIndex ? ownOrder : undefined
  // Asked for at each render of the column, so `onHeaderRow` should do no more than return
  // handlers. Without this one the column has no icon and takes no press.
  const onSortTypeChange = onHeaderRow?.(column, index)?.onSortTypeChange

  const sort = () => {
    const next = getNextSortOrder(order, disabledSorts)
    setOwnOrder(next)
    // When the orders have run out, the name is cleared too, and the whole row is unsorted.
    setSelectedColumn(next ? dataIndex : '')
    onSortTypeChange?.(next)
  }
  // `columnProps` can override the looks set before it, but not the sorting props and the press,
  // which come after it.
  return (
    <Column
      role="columnheader"
      aria-sort={order && ariaSorts[order]}
      name={dataIndex}
      align={align}
      width={columnWidth}
      alignSelf="stretch"
      borderRadius="$1"
      focusVisibleStyle={focusRing}
      {...columnProps}
      showSortIcon={Boolean(onSortTypeChange)}
      order={order}
      disabledSorts={disabledSorts}
      onPress={onSortTypeChange && sort}
    >
      {title}
    </Column>
  )
}

/** The columns' titles. At most one column is sorted. */
export function TableHeaderRow<Item>(props: TableHeaderRowProps<Item>) {
  const { columns, onHeaderRow, rowProps, headerRowProps } = props
  const [selectedColumn, setSelectedColumn] = useState('')
  // Made once for each mounted header. Created in the render itself, it would be a new component
  // type each time, and React would mount the columns anew and lose their orders. The memo only
  // helps while the caller passes the same `columns` entries and `onHeaderRow`.
  const [MemoHeaderColumn] = useState(() => memo(HeaderColumn<Item>))
  return (
    <XStack role="row" minHeight="$11" alignItems="center" bg="$bgApp" {...rowProps} {...headerRowProps}>
      {presentColumns(columns).map((column, index) => (
        <MemoHeaderColumn
          key={column.dataIndex}
          column={column}
          index={index}
          onHeaderRow={onHeaderRow}
          selectedColumn={selectedColumn}
          setSelectedColumn={setSelectedColumn}
        />
      ))}
    </XStack>
  )
}
