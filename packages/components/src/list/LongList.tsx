import type { Ref } from 'react'
import { Stack } from '../primitives/stacks'
import { getTokenValue } from '../style/getTokenValue'
import type { BoxSettings } from '../style/settings'
import type { SizeToken } from '../style/sizeTokens'
import { ListFrame, type ListFrameProps } from './ListFrame'
import type { RowRange } from './createRowSizes'
import { DrawnPart, type ListPart } from './ListPart'
import { useEndReached, type EndReachedProps } from './useEndReached'
import { WindowedRows, type WindowedRowsHandle, type WindowedRowsProps } from './WindowedRows'

/** What lists of single rows and of sections share. */
export type LongListProps = ListFrameProps &
  EndReachedProps & {
    /** The height of a row, roughly: it decides how many are drawn at first. */
    estimatedItemSize?: SizeToken | number
    /** Which rows are in sight, told whenever that may have changed. */
    onRowsSeen?: (rows: RowRange) => void
    ListEmptyComponent?: ListPart
    ListHeaderComponent?: ListPart
    ListFooterComponent?: ListPart
    ListHeaderComponentStyle?: BoxSettings
    ListFooterComponentStyle?: BoxSettings
    /** What may come and go at any time. It is the last row: above others it would move them, over them it would hide some. */
    ListNoticeComponent?: ListPart
    /** Asks for the quicker of two kinds of list; here both are one. */
    useFlashList?: boolean
  }

type Rows<Item> = Pick<WindowedRowsProps<Item>, 'items' | 'keyOf' | 'render' | 'stickyRows'> & {
  rowsRef: Ref<WindowedRowsHandle>
}

/** Rows of any number, of which only those around what is in sight are drawn, between a header and a footer. */
export function LongList<Item>(props: LongListProps & Rows<Item>) {
  const {
    items,
    keyOf,
    render,
    stickyRows,
    rowsRef,
    estimatedItemSize = 60,
    ListEmptyComponent,
    ListHeaderComponent,
    ListFooterComponent,
    ListHeaderComponentStyle,
    ListFooterComponentStyle,
    ListNoticeComponent,
    useFlashList: _,
    onEndReached,
    onEndReachedThreshold,
    onRowsSeen,
    ...frame
  } = props
  const lookForEnd = useEndReached({ count: items.length, onEndReached, onEndReachedThreshold })
  return (
    <ListFrame {...frame}>
      {ListHeaderComponent && (
        <Stack {...ListHeaderComponentStyle}>
          <DrawnPart part={ListHeaderComponent} />
        </Stack>
      )}
      {items.length === 0 && <DrawnPart part={ListEmptyComponent} />}
      <WindowedRows
        ref={rowsRef}
        items={items}
        keyOf={keyOf}
        render={render}
        stickyRows={stickyRows}
        estimate={
          typeof estimatedItemSize === 'number' ? estimatedItemSize : getTokenValue(estimatedItemSize)
        }
        onLook={(heightsToEnd, seen) => {
          onRowsSeen?.(seen)
          lookForEnd(heightsToEnd)
        }}
      />
      {ListFooterComponent && (
        <Stack {...ListFooterComponentStyle}>
          <DrawnPart part={ListFooterComponent} />
        </Stack>
      )}
      <DrawnPart part={ListNoticeComponent} />
    </ListFrame>
  )
}
