import type { BoxSettings, SizeValue } from '@components/index'

export type ColumnConfig = {
  /** Takes exactly this. */
  width?: SizeValue
  minWidth?: SizeValue
  /** Its part of the room that is left. */
  flex?: number
  align?: 'left' | 'right' | 'center'
}

const edges = { left: 'flex-start', right: 'flex-end', center: 'center' } as const

export const calcCellAlign = (align: ColumnConfig['align'] = 'center') => edges[align]

export const getColumnStyle = ({ width, minWidth, flex }: ColumnConfig): BoxSettings =>
  width ? { width } : { minWidth, flexGrow: flex || 1, flexBasis: 0 }
