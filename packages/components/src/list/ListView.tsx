import { useCallback, useImperativeHandle, useRef, type ReactNode, type Ref } from 'react'
import { DrawnPart, type ListPart } from './ListPart'
import { LongList, type LongListProps } from './LongList'
import type { RowTarget } from './createRowWindow'
import type { RowPlace, WindowedRowsHandle } from './WindowedRows'

export type ListViewHandle = {
  scrollToIndex: (target: Omit<RowTarget, 'row' | 'beneathRow'> & { index: number }) => void
}

export type ListViewProps<Item> = LongListProps & {
  data: readonly Item[] | null | undefined
  renderItem: (info: { item: Item; index: number }) => ReactNode
  keyExtractor?: (item: Item, index: number) => string
  ItemSeparatorComponent?: ListPart
  ref?: Ref<ListViewHandle>
}

const keyOfPlace = (_item: unknown, index: number) => String(index)

/** A list of any length. A row is drawn again when its item or `renderItem` is another one. */
export function ListView<Item>(props: ListViewProps<Item>) {
  const { data, renderItem, keyExtractor = keyOfPlace, ItemSeparatorComponent, ref, ...list } = props
  const rows = useRef<WindowedRowsHandle>(null)
  useImperativeHandle(ref, () => ({
    scrollToIndex: ({ index, ...target }) => rows.current?.scrollToRow({ ...target, row: index }),
  }))
  const render = useCallback(
    (item: Item, { row, isLast }: RowPlace) => (
      <>
        {renderItem({ item, index: row })}
        {!isLast && <DrawnPart part={ItemSeparatorComponent} />}
      </>
    ),
    [renderItem, ItemSeparatorComponent],
  )
  return <LongList {...list} rowsRef={rows} items={data ?? []} keyOf={keyExtractor} render={render} />
}
