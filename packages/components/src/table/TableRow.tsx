/*
 * Renders one record as a row of cells, or a placeholder row when there is no record, and connects
 * the caller's press handlers. In a draggable row one long press serves two ends: it starts the
 * drag at once, and after a further wait opens the menu if the finger has stayed still. The row
 * learns of the movement through the shared drag state and of scrolling through the ref that the
 * table updates.
 */
import type { ReactNode, RefObject } from 'react'
import { listItemPressStyle } from '../list/listItemPressStyle'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { Haptics, ImpactFeedbackStyle } from '../system/Haptics'
import { Column } from './Column'
import { dragState } from './dragState'
import { defaultColumnWidth, presentColumns, type TableColumn, type TableColumns } from './TableColumn'

type RowHandlers = { onPress?: () => unknown; onLongPress?: () => unknown }

export type TableRowProps<Item> = {
  columns: TableColumns<Item>
  /** Missing in a skeleton row. */
  item?: Item
  index: number
  onRow?: (record: Item, index: number) => RowHandlers | undefined
  pressStyle?: boolean
  rowProps?: StackProps
  showSkeleton?: boolean
  draggable?: boolean
  /** Begins to drag this row. */
  drag?: () => void
  isActive?: boolean
  /** When the list was scrolled last. */
  scrollAtRef?: RefObject<number>
}

/** From then on a finger that rests on a row wants its menu, and doesn't drag it. */
const restMs = 650
/**
 * A scroll less than this long before the check means that the finger is moving the list, and no
 * menu opens.
 */
const scrollRestMs = 100

/**
 * Only undefined and null become a dash: 0 is shown as "0" and false as "false".
 */
const renderContent = (value: unknown): ReactNode => (
  <SizableText size="$bodyMd" color="$textSubdued" userSelect="none" fontVariant="tabular-nums">
    {value === undefined || value === null ? '-' : String(value)}
  </SizableText>
)

function renderCell<Item>(column: TableColumn<Item>, { item, index, showSkeleton }: TableRowProps<Item>) {
  // Comes before any field is read, as a skeleton row has no item. A column without a placeholder
  // leaves its cell empty.
  if (showSkeleton || item == null) return column.renderSkeleton?.()
  const value = item[column.dataIndex]
  return column.render ? column.render(value, item, index) : renderContent(value)
}

export function TableRow<Item>(props: TableRowProps<Item>) {
  const { columns, item, index, onRow, pressStyle = false, rowProps, draggable = false, drag } = props
  const { isActive = false, scrollAtRef } = props
  const { md } = useMedia()
  const handlers = item == null ? undefined : onRow?.(item, index)

  // The check comes 650 ms after the drag began, by when the finger may be gone. The distance
  // outlasts the drop, so a row that was moved by 60 and let go early still opens no menu.
  const dragOrOpen = () => {
    drag?.()
    setTimeout(() => {
      const isStill =
        dragState.translationY === 0 && performance.now() - (scrollAtRef?.current ?? 0) > scrollRestMs
      // Without a menu to open, a resting finger keeps the row and can still drag it.
      if (!isStill || !handlers?.onLongPress) return
      Haptics.impact(ImpactFeedbackStyle.Medium)
      // Ends the drag before the menu opens, or the finger would go on carrying the row beneath
      // it.
      dragState.reset()
      handlers.onLongPress()
    }, restMs)
  }
  // The presses stand after `rowProps`, which therefore can't replace them. Long presses exist
  // only where `md` is set, and go straight to the handler when the row can't be dragged.
  return (
    <XStack
      role="row"
      minHeight={60}
      borderRadius="$3"
      bg={pressStyle && isActive ? '$bgActive' : '$bgApp'}
      {...(pressStyle && listItemPressStyle)}
      {...rowProps}
      onPress={handlers?.onPress}
      onLongPress={md ? (draggable ? dragOrOpen : handlers?.onLongPress) : undefined}
    >
      {presentColumns(columns).map((column) => (
        <Column
          key={column.dataIndex}
          name={column.dataIndex}
          align={column.align}
          width={column.columnWidth ?? defaultColumnWidth}
          {...column.columnProps}
        >
          {renderCell(column, props)}
        </Column>
      ))}
    </XStack>
  )
}
