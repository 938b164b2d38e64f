import { ETableSortType } from './ETableSortType'

type SortOrder = `${ETableSortType}` | undefined

/** From unsorted to descending, ascending and back, without the orders that a column doesn't have. */
export function getNextSortOrder(
  current: SortOrder,
  disabledSorts: readonly `${ETableSortType}`[] = [],
): ETableSortType | undefined {
  const { ASC, DESC } = ETableSortType
  const following = { desc: [ASC], asc: [], none: [DESC, ASC] }[current ?? 'none']
  return following.find((order) => !disabledSorts.includes(order))
}
