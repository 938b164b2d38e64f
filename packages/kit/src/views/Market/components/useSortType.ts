import { useMemo, useState } from 'react'

type SortType = { columnName: string; order?: 'asc' | 'desc' }

const fromAToZ = new Intl.Collator('en', { sensitivity: 'base' })

/** Figures that are missing come last in either order. Texts go from A to Z under "desc". */
export function sortRows<Row extends object>(
  rows: readonly Row[] | undefined,
  { columnName, order }: SortType,
): readonly Row[] {
  if (!rows?.length || !order) return rows ?? []
  const read = (row: Row): unknown => Reflect.get(row, columnName)
  const [first] = rows.map(read)
  const isDescending = order === 'desc'

  if (typeof first === 'number' || first === null || first === '-') {
    const missing = isDescending ? Number.MIN_SAFE_INTEGER : Number.MAX_SAFE_INTEGER
    const numberOf = (row: Row) => {
      const value = read(row)
      return typeof value === 'number' && !Number.isNaN(value) ? value : missing
    }
    return rows.toSorted((a, b) => (isDescending ? numberOf(b) - numberOf(a) : numberOf(a) - numberOf(b)))
  }
  if (typeof first !== 'string') return rows
  const textOf = (row: Row) => String(read(row) ?? '')
  return rows.toSorted((a, b) => fromAToZ.compare(textOf(a), textOf(b)) * (isDescending ? 1 : -1))
}

/** Sorts what is there already, by one of its fields. At first the list stays as it came. */
export function useSortType<Row extends object>(list: readonly Row[] | undefined) {
  const [sortByType, setSortByType] = useState<SortType>({ columnName: 'default', order: 'desc' })
  const sortedListData = useMemo(() => sortRows(list, sortByType), [list, sortByType])
  return { sortedListData, handleSortTypeChange: setSortByType, sortByType, setSortByType }
}
