/*
 * Holds the filter for a list of rewards in component state and tells whether it narrows anything.
 */
import { useCallback, useState } from 'react'
import { EExportTimeRange } from '@shared/enums/exportInvites'

type FilterState = { timeRange: EExportTimeRange; inviteCode?: string }

const all: FilterState = { timeRange: EExportTimeRange.All }

/** Which rewards a page shows. */
export function useRewardFilter() {
  const [filterState, setFilterState] = useState(all)
  // The spread also copies undefined, so { inviteCode: undefined } clears the code and leaves the
  // time range as it was.
  const updateFilter = useCallback(
    (change: Partial<FilterState>) => setFilterState((state) => ({ ...state, ...change })),
    [],
  )
  const resetFilter = useCallback(() => setFilterState(all), [])
  const { timeRange, inviteCode } = filterState
  const isFiltered = timeRange !== EExportTimeRange.All || inviteCode !== undefined
  return { filterState, updateFilter, resetFilter, isFiltered }
}
