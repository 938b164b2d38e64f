/*
 * Attaches the row and skeleton components to the table, so that one import brings them all, as in
 * `Table.Row`.
 */
import { withStaticProperties } from '../utils/withStaticProperties'
import { BasicTable } from './BasicTable'
import { TableRow } from './TableRow'
import { TableSkeleton, TableSkeletonRow } from './TableSkeleton'

export const Table = withStaticProperties(BasicTable, {
  Row: TableRow,
  Skeleton: TableSkeleton,
  SkeletonRow: TableSkeletonRow,
})
