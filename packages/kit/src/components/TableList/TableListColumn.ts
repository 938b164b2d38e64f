import type { ReactNode } from 'react'
import type { BoxSettings, SizeValue, StackProps } from '@components/index'

export type TableListColumn<Item> = {
  key: string
  label?: string
  /** In place of the label. */
  renderHeader?: () => ReactNode
  sortable?: boolean
  /** What the sort handler is told; `key` unless given. */
  sortKey?: string
  align?: BoxSettings['alignItems']
  /** A weight, or a text as CSS has it for `flex`. */
  flex?: number | string
  minWidth?: SizeValue
  maxWidth?: SizeValue
  render: (item: Item, index: number) => ReactNode
}

/** The last cell of a row, on windows that have room for it. */
type TableListActions<Item> = {
  width?: SizeValue
  align?: BoxSettings['alignItems']
  render: (item: Item, index: number) => ReactNode
}

type TableListExpandable<Item> = { renderExpandedContent?: (item: Item, index: number) => ReactNode }

/** What the header and every row are given alike, so that their cells lie under each other. */
export type TableListLayout<Item> = {
  columns: readonly TableListColumn<Item>[]
  rowGap?: StackProps['gap']
  /** A chevron at the end: rows lead on. */
  enableDrillIn?: boolean
  actions?: TableListActions<Item>
  expandable?: TableListExpandable<Item>
}
