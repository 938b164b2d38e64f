import { useCallback, useMemo, useState } from 'react'
import type { InviteCode } from '@shared/types/referral'
import { EInviteCodeListTableColumn, type SortableColumn } from './EInviteCodeListTableColumn'

type Direction = 'asc' | 'desc'

/** What can't be read counts as 0: with NaN no order would hold. */
function readValue(item: InviteCode, column: SortableColumn): number {
  if (column === EInviteCodeListTableColumn.CREATED_AT) return Date.parse(item.createdAt) || 0
  return Number.parseFloat(String(item[column])) || 0
}

function sortCodesBy(items: readonly InviteCode[], column: SortableColumn, direction: Direction) {
  const sign = direction === 'asc' ? 1 : -1
  return items
    .map((item) => ({ item, value: readValue(item, column) }))
    .toSorted((a, b) => sign * (a.value - b.value))
    .map(({ item }) => item)
}

/** The rows in the order that the user chose, which stays when they are loaded anew. */
export function useSortableData(items: readonly InviteCode[] = []) {
  const [sort, setSort] = useState<{ column: SortableColumn; direction: Direction }>()
  const sortedData = useMemo(
    () => (sort ? sortCodesBy(items, sort.column, sort.direction) : items),
    [items, sort],
  )
  const handleSortChange = useCallback(
    (column: SortableColumn, direction?: Direction) => setSort(direction && { column, direction }),
    [],
  )
  return { sortedData, handleSortChange }
}
