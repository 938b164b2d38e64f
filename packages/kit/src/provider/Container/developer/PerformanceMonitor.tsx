/*
 * Counts animation frames and shows the rate with the memory in use, plus a line of perps counters
 * if the settings ask for it. The count lives in local variables of the effect, and state is set
 * about once a second, so counting doesn't render on every frame.
 */
import { useEffect, useState } from 'react'
import { useDevSettingsPersistAtom, usePerpsWebSocketDataUpdateTimesAtom } from '@background/states/atoms'
import { OverlayLine } from './OverlayLine'

type Figures = { framesPerSecond: number; megabytes?: number }

/** Some browsers don't tell. */
function readMemory(): number | undefined {
  const { memory }: { memory?: { usedJSHeapSize: number } } = performance as object
  // Bytes become units of 2 ** 20: 52,428,800 give 50.
  return memory && Math.round(memory.usedJSHeapSize / 2 ** 20)
}

function useFigures(): Figures | undefined {
  const [figures, setFigures] = useState<Figures>()
  useEffect(() => {
    let frames = 0
    let since = performance.now()
    let request = requestAnimationFrame(function count(now) {
      frames += 1
      const elapsedMs = now - since
      if (elapsedMs >= 1000) {
        // Dividing by the time that really passed evens out a late frame: 61 frames in 1017 ms
        // give 60.
        setFigures({ framesPerSecond: Math.round((frames * 1000) / elapsedMs), megabytes: readMemory() })
        frames = 0
        since = now
      }
      request = requestAnimationFrame(count)
    })
    // Each frame replaces request, so this cancels the one still pending and the loop ends.
    return () => cancelAnimationFrame(request)
  }, [])
  return figures
}

/** How smoothly the app runs, once a second. */
export function PerformanceMonitor() {
  // There are no figures in the first second, and a dash shows instead.
  const { framesPerSecond, megabytes } = useFigures() ?? {}
  const [{ settings }] = useDevSettingsPersistAtom()
  const [{ wsDataReceiveTimes, wsDataUpdateTimes }] = usePerpsWebSocketDataUpdateTimesAtom()
  return (
    <>
      <OverlayLine>
        {`${framesPerSecond ?? '–'} fps${megabytes === undefined ? '' : `, ${megabytes} MB`}`}
      </OverlayLine>
      {settings?.showPerpsRenderStats && (
        <OverlayLine>{`perps: ${wsDataReceiveTimes} received, ${wsDataUpdateTimes} shown`}</OverlayLine>
      )}
    </>
  )
}
