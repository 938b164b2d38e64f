/*
 * Runs inside the frame, draws one of the two charts by the address's hash and posts the
 * milliseconds to the parent.
 */
import type { ChartUpdate } from '@kit/components/TradingView/page/chartMessages'

const start = performance.now()
/**
 * The second callback comes one frame later, when the first has had its chance to paint.
 */
const paint = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))
const finish = async () => {
  await paint()
  window.parent.postMessage({ ms: performance.now() - start }, location.origin)
}

if (location.hash === '#bare') {
  await import('./bareChart')
  await finish()
} else {
  await import('@kit/components/TradingView/page/page')
  let answers = 0
  window.addEventListener('message', ({ data: { type } }: MessageEvent<ChartUpdate>) => {
    // The candles, and the newest minutes.
    if (type === 'kLineData' && ++answers === 2) void finish()
  })
}
