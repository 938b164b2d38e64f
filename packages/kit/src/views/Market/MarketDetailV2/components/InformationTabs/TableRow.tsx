/*
 * Draws one row of a table from a list of columns and a record of cells, looked up by column id.
 * Rows and column names both go through it, which keeps them aligned.
 */
import type { ReactNode } from 'react'
import { SizableText, XStack, YStack, type StackProps } from '@components/index'

/**
 * Only these settings may vary by column. They are applied after flexShrink={1}, so a column can
 * set 0 to keep its width.
 */
export type Column<Id extends string> = Pick<
  StackProps,
  'width' | 'minWidth' | 'flex' | 'flexShrink' | 'alignItems' | '$xs'
> & {
  id: Id
}

/**
 * Needs a cell for every id of the union, also for those that the given columns don't use.
 */
type Cells<Id extends string> = { columns: readonly Column<Id>[]; cells: Record<Id, ReactNode> }

/** A row, or the names above the rows, whose columns are the same. */
export const TableRow = <Id extends string>({ columns, cells, ...props }: Cells<Id> & StackProps) => (
  <XStack alignItems="center" gap="$2" px="$5" minHeight="$10" {...props}>
    {columns.map(({ id, ...settings }) => (
      <YStack key={id} flexShrink={1} {...settings}>
        {cells[id]}
      </YStack>
    ))}
  </XStack>
)

export const ColumnName = ({ children }: { children: string }) => (
  <SizableText size="$bodySm" color="$textSubdued">
    {children}
  </SizableText>
)
