import { useEffect, useState } from 'react'
import { useDebouncedCallback } from '@kit/hooks/useDebouncedCallback'
import type { MarketChartPoint } from '@shared/types/marketCoin'
import { monotoneCubicInterpolation, type ChartPoint } from './monotoneCubicInterpolation'

/** More points than these only cost time: a phone isn't wide enough to show them. */
export const POINT_LIMITS = 200

type PointSets = {
  /** As they were received. */
  nativePoints: readonly ChartPoint[]
  /** As they are drawn. */
  points: readonly ChartPoint[]
}
export type DrawnChart = PointSets & { smoothingStrategy: 'bezier' }

const createFlat = (create: (index: number) => ChartPoint): PointSets => {
  const points = Array.from({ length: 10 }, (_, index) => create(index))
  return { nativePoints: points, points }
}
export const firstPoints = createFlat((x) => ({ x, y: 0 }))

/** A history that begins as the current one does is the same, asked for again. */
export const foldPoints = (current: PointSets, originData?: readonly MarketChartPoint[]): PointSets => {
  if (!originData || originData.length === 0) return current
  if (originData.length === 1) {
    const [[x, y]] = originData
    return createFlat(() => ({ x, y }))
  }
  const nativePoints = originData.filter(([, y]) => y).map(([x, y]) => ({ x, y }))
  const [first] = nativePoints
  const [before] = current.nativePoints
  if (first?.x === before?.x && first?.y === before?.y) return current
  const points =
    nativePoints.length <= POINT_LIMITS
      ? nativePoints
      : monotoneCubicInterpolation({ data: nativePoints, range: POINT_LIMITS, includeExtremes: true })
  return { nativePoints, points }
}

/** What the line chart draws. It changes only once the new points are all there. */
export function useChartThrottledPoints({
  originData,
  fetchingCharts,
}: {
  originData: readonly MarketChartPoint[]
  fetchingCharts: boolean
}): { throttledData: DrawnChart } {
  const [folded, setFolded] = useState({ originData, sets: foldPoints(firstPoints, originData) })
  if (folded.originData !== originData) {
    setFolded({ originData, sets: foldPoints(folded.sets, originData) })
  }
  const [drawn, setDrawn] = useState(firstPoints)
  const draw = useDebouncedCallback(setDrawn, 30)
  const { sets } = folded
  useEffect(() => {
    if (!fetchingCharts && sets.points.length > 0) draw(sets)
  }, [draw, sets, fetchingCharts])
  return { throttledData: { ...drawn, smoothingStrategy: 'bezier' } }
}
