import type { ReactNode } from 'react'
import type { StackProps } from '../primitives/createStack'
import type { SizeValue } from '../style/settings'
import type { ETableSortType } from './ETableSortType'

export type ColumnAlign = 'left' | 'right' | 'center'

export type TableColumn<Item> = {
  title: string
  /** The record's field that the column shows, which also names the column. */
  dataIndex: keyof Item & string
  columnWidth?: SizeValue
  align?: ColumnAlign
  render?(value: Item[keyof Item], record: Item, index: number): ReactNode
  renderSkeleton?: () => ReactNode
  columnProps?: StackProps
  /** Orders that the header leaves out. */
  disabledSorts?: readonly `${ETableSortType}`[]
}

/** Empty places are columns that are left out. */
export type TableColumns<Item> = readonly (TableColumn<Item> | false | null | undefined)[]

export const defaultColumnWidth = 40

export const presentColumns = <Item>(columns: TableColumns<Item>): TableColumn<Item>[] =>
  columns.flatMap((column) => column || [])
