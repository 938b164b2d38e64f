/*
 * Shows records as rows of a list, with a header, placeholders while loading, and rows that can be
 * dragged. A long press in a row calls back with its index, the drag hook finds and moves the
 * elements below `body`, and at the end reports two indexes, from which the new order is built for
 * the caller. The records themselves stay as they were given, so the caller has to pass the new
 * order back in for it to last.
 */
import { useRef } from 'react'
import type { View } from 'react-native'
import { ListView, type ListViewProps } from '../list/ListView'
import { Stack } from '../primitives/stacks'
import { TableHeaderRow, type TableHeaderRowProps } from './TableHeaderRow'
import { TableRow, type TableRowProps } from './TableRow'
import { TableSkeleton } from './TableSkeleton'
import { useRowDrag } from './useRowDrag'

/**
 * The list's own props pass through, apart from those that the table fills in itself.
 */
export type TableProps<Item> = TableHeaderRowProps<Item> &
  Pick<TableRowProps<Item>, 'onRow' | 'draggable'> &
  Omit<ListViewProps<Item>, 'data' | 'renderItem' | 'ListHeaderComponent' | 'ListHeaderComponentStyle'> & {
    dataSource: readonly Item[]
    /** The header stays in sight while the rows scroll. */
    stickyHeader?: boolean
    /** Placeholders instead of the records, while these load. */
    showSkeleton?: boolean
    /** Tells the new order after a row was dragged. */
    onDragEnd?: (result: { data: Item[]; from: number; to: number }) => void
  }

const skeletonRows = 5
/**
 * Sticks beneath whatever covers the top of the page, or at 0 where the variable isn't set. The
 * zIndex is above the 1 that a dragged row gets.
 */
const stuck = { position: 'sticky', top: 'calc(var(--covered-top, 0px))', zIndex: 2 } as const

/** Records in rows of fixed columns, under a header that sorts them. */
export function BasicTable<Item>(props: TableProps<Item>) {
  const {
    dataSource,
    columns,
    rowProps,
    headerRowProps,
    onRow,
    onHeaderRow,
    stickyHeader = true,
    showSkeleton = false,
    draggable = false,
    onDragEnd,
    onScroll,
    ...list
  } = props
  const body = useRef<View>(null)
  // A ref and not state, since it changes with each scroll event and must not render the table
  // anew.
  const scrollAtRef = useRef(0)
  const { activeRow, drag } = useRowDrag({
    body,
    isEnabled: draggable,
    onMoved: ({ from, to }) => {
      // `to` counts places after the row was taken out. With A, B, C, D and a move from 0 to 2,
      // the copy is first B, C, D and then B, C, A, D.
      const data = dataSource.toSpliced(from, 1)
      data.splice(to, 0, dataSource[from])
      onDragEnd?.({ data, from, to })
    },
  })
  // The wrapper makes no box of its own, yet is an element in which the drag hook can search for
  // rows. While the skeleton shows, the list gets no records, and the placeholders take the place
  // of its empty component.
  return (
    <Stack ref={body} role="table" display="contents">
      <ListView
        {...list}
        data={showSkeleton ? [] : dataSource}
        renderItem={({ item, index }) => (
          <TableRow
            columns={columns}
            item={item}
            index={index}
            onRow={onRow}
            pressStyle={Boolean(onRow) || draggable}
            rowProps={rowProps}
            draggable={draggable}
            drag={() => drag(index)}
            isActive={activeRow === index}
            scrollAtRef={scrollAtRef}
          />
        )}
        onScroll={(event) => {
          // Rows compare this with the same clock to tell a resting finger from one that has just
          // scrolled.
          scrollAtRef.current = performance.now()
          onScroll?.(event)
        }}
        ListHeaderComponentStyle={stickyHeader ? stuck : undefined}
        ListHeaderComponent={
          <TableHeaderRow
            columns={columns}
            onHeaderRow={onHeaderRow}
            rowProps={rowProps}
            headerRowProps={headerRowProps}
          />
        }
        ListEmptyComponent={
          showSkeleton ? (
            <TableSkeleton count={skeletonRows} columns={columns} rowProps={rowProps} />
          ) : (
            list.ListEmptyComponent
          )
        }
      />
    </Stack>
  )
}
