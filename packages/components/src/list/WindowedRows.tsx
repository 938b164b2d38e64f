import {
  memo,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
  type Ref,
} from 'react'
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'
import type { RowRange } from './createRowSizes'
import { createRowWindow, type DrawnRows, type RowTarget } from './createRowWindow'

export type WindowedRowsHandle = { scrollToRow: (target: RowTarget) => void }

export type RowPlace = { row: number; isLast: boolean }

export type WindowedRowsProps<Item> = {
  items: readonly Item[]
  keyOf: (item: Item, row: number) => string
  /** A row is drawn again when this or its item changes. */
  render: (item: Item, place: RowPlace) => ReactNode
  /** The height of a row, until some are measured. */
  estimate: number
  /** Rows that stay at the top until the next of them comes, in their order. */
  stickyRows?: readonly number[]
  onLook?: (heightsToEnd: number, seen: RowRange) => void
  ref?: Ref<WindowedRowsHandle>
}

type RowProps<Item> = RowPlace & Pick<WindowedRowsProps<Item>, 'render'> & { item: Item; isSticky: boolean }

const styleOf = createStyler('display:flex;flex-direction:column;flex-shrink:0;')
const sticky: BoxSettings = { position: 'sticky', top: 'calc(var(--covered-top, 0px))', zIndex: 1 }
const plain: BoxSettings = {}

function RowBox<Item>({ item, row, isLast, isSticky, render }: RowProps<Item>) {
  return (
    <div className={styleOf(isSticky ? sticky : plain).box} data-row={row}>
      {render(item, { row, isLast })}
    </div>
  )
}

const firstRows = (estimate: number): DrawnRows => ({
  first: 0,
  end: Math.ceil(window.innerHeight / estimate),
  before: 0,
  after: 0,
})

/** Rows of which only those around what is seen are drawn. */
export function WindowedRows<Item>(props: WindowedRowsProps<Item>) {
  const { items, keyOf, render, estimate, stickyRows = [], onLook, ref } = props
  const box = useRef<HTMLDivElement>(null)
  const [Row] = useState(() => memo(RowBox<Item>))
  const [drawn, setDrawn] = useState(() => firstRows(estimate))
  const [rowWindow] = useState(() => createRowWindow({ estimate, draw: setDrawn }))

  useLayoutEffect(() => rowWindow.commit({ element: box.current, count: items.length, drawn, onLook }))
  useEffect(() => rowWindow.watch(), [rowWindow])
  useImperativeHandle(ref, () => ({ scrollToRow: rowWindow.scrollToRow }), [rowWindow])

  const end = Math.min(drawn.end, items.length)
  const first = Math.min(drawn.first, end)
  const stuck = stickyRows.findLast((row) => row < first)
  const spaceBefore = drawn.before - (stuck === undefined ? 0 : rowWindow.sizeOf(stuck))

  const drawRow = (row: number) => (
    <Row
      key={keyOf(items[row], row)}
      item={items[row]}
      row={row}
      isLast={row === items.length - 1}
      isSticky={stickyRows.includes(row)}
      render={render}
    />
  )
  return (
    <div ref={box} className={styleOf(plain).box}>
      {[
        stuck !== undefined && drawRow(stuck),
        <div key="before" style={{ height: spaceBefore }} />,
        ...Array.from({ length: end - first }, (_, at) => drawRow(first + at)),
        <div key="after" style={{ height: drawn.after }} />,
      ]}
    </div>
  )
}
