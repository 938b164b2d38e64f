/*
 * Draws placeholder rows by rendering ordinary table rows without a record, so that widths and row
 * settings match those of the real ones. A block of several is hidden from screen readers, as it
 * holds nothing to read out.
 */
import { YStack } from '../primitives/stacks'
import { TableRow, type TableRowProps } from './TableRow'

type SkeletonRowProps<Item> = Pick<TableRowProps<Item>, 'columns' | 'index' | 'rowProps'>

export const TableSkeletonRow = <Item,>(props: SkeletonRowProps<Item>) => <TableRow showSkeleton {...props} />

export const TableSkeleton = <Item,>({
  count,
  ...row
}: Omit<SkeletonRowProps<Item>, 'index'> & { count: number }) => (
  <YStack aria-hidden>
    {Array.from({ length: count }, (_, index) => (
      <TableSkeletonRow key={index} index={index} {...row} />
    ))}
  </YStack>
)
