import { useEffect, useEffectEvent, useState } from 'react'
import type { ChartStatus } from './page/chartMessages'

const mostSilenceMs = 15_000

/** What the chart's page tells of itself. Without a word of it, there may not even be a page. */
export function useChartStatus() {
  const [status, setStatus] = useState<ChartStatus>()
  const giveUp = useEffectEvent(() => setStatus((told) => told ?? 'unavailable'))
  useEffect(() => {
    const timer = setTimeout(() => giveUp(), mostSilenceMs)
    return () => clearTimeout(timer)
  }, [])
  return [status, setStatus] as const
}
