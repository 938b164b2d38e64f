import type { Chart } from 'klinecharts'

/** Shows the newest candles, beneath the legend, whenever there is room for them. */
export const keepCandlesInSight = ({
  chart,
  paneId,
  marksHeight,
}: {
  chart: Chart
  paneId: string
  /** Of what is drawn above the highest and below the lowest candle. */
  marksHeight: number
}): void => {
  let isLaidOut = false
  const observer = new ResizeObserver(([{ contentRect }]) => {
    const { width, height } = contentRect
    // A page that nobody sees yet has no size, and on a phone that is turned, studies may take all the room.
    if (!height) return
    // It stands above the highest candle and its price. On small phones it has two lines.
    const legendHeight = width < 360 ? 92 : 44
    // Gaps in dots instead of shares break the chart for good once there is no room.
    const toShare = (dots: number) => Math.min((dots + marksHeight) / height, 0.99)
    chart.overrideYAxis({ paneId, gap: { top: toShare(legendHeight), bottom: toShare(16) } })
    // Without room, the newest candles were pushed out at the side.
    if (!isLaidOut) chart.setOffsetRightDistance(32)
    isLaidOut = true
  })
  const pane = chart.getDom(paneId)
  if (pane) observer.observe(pane)
}
