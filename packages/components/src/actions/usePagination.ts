import { useEffect, useEffectEvent, useMemo } from 'react'

/** Stands for pages that are left out. */
export const DOTS = 'DOTS'

type PageRange = { current: number; total: number; siblingCount: number }

const countFrom = (first: number, length: number) => Array.from({ length }, (_, at) => first + at)

/** The first and the last page, and around the current one as many as asked for, always in the same number of places. */
export function listPages({ current, total, siblingCount }: PageRange): (number | typeof DOTS)[] {
  const places = 2 * siblingCount + 5
  if (places >= total) return countFrom(1, total)
  const left = Math.max(current - siblingCount, 1)
  const right = Math.min(current + siblingCount, total)
  if (left <= 2) return [...countFrom(1, places - 2), DOTS, total]
  if (right >= total - 1) return [1, DOTS, ...countFrom(total - places + 3, places - 2)]
  return [1, DOTS, ...countFrom(left, right - left + 1), DOTS, total]
}

type Pagination = PageRange & {
  /** Pages beyond this one aren't offered. */
  maxPages?: number
  /** Also told when the current page lies beyond the last. */
  onChange?: (page: number) => void
}

export function usePagination({ current, total, siblingCount, maxPages, onChange }: Pagination) {
  const effectiveTotal = maxPages ? Math.min(total, Math.max(maxPages, 1)) : total
  const effectiveCurrent = Math.min(current, effectiveTotal)
  const tell = useEffectEvent(() => onChange?.(effectiveCurrent))
  useEffect(() => {
    if (current !== effectiveCurrent) tell()
  }, [current, effectiveCurrent])

  const paginationRange = useMemo(
    () => listPages({ current: effectiveCurrent, total: effectiveTotal, siblingCount }),
    [effectiveCurrent, effectiveTotal, siblingCount],
  )
  return { paginationRange, effectiveCurrent, effectiveTotal }
}
