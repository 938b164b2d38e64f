/*
 * Measures the room for the chart and hands that width to ChartWrapper, together with the points
 * that useChartThrottledPoints lets through. The width starts at 0, for which ChartWrapper draws
 * no line.
 */
import { memo, useLayoutEffect, useRef, useState } from 'react'
import type { MarketChartPoint } from '@shared/types/marketCoin'
import { ChartWrapper, type HoverPoint } from './ChartWrapper'
import { useChartThrottledPoints } from './useChartThrottledPoints'

type ChartViewProps = {
  data: readonly MarketChartPoint[]
  height: number
  isFetching: boolean
  onHover: (point?: HoverPoint) => void
}

function ChartViewAdapter({ data, isFetching, ...props }: ChartViewProps & { lineColor: string }) {
  const box = useRef<HTMLDivElement>(null)
  const [width, setWidth] = useState(0)
  const { throttledData } = useChartThrottledPoints({ originData: data, fetchingCharts: isFetching })
  // An observer also reports once when it starts to watch, which gives the first width.
  // Disconnecting keeps it from setting state after unmount.
  useLayoutEffect(() => {
    const observer = new ResizeObserver(([{ contentRect }]) => setWidth(contentRect.width))
    if (box.current) observer.observe(box.current)
    return () => observer.disconnect()
  }, [])
  return (
    <div ref={box}>
      <ChartWrapper data={throttledData} width={width} isFetching={isFetching} {...props} />
    </div>
  )
}

export const ChartView = memo(function ChartView(props: ChartViewProps) {
  return <ChartViewAdapter lineColor="#33C641" {...props} />
})
