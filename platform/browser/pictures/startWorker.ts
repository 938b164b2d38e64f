import engineUrl from '@resvg/resvg-wasm/index_bg.wasm?url'
// oxlint-disable-next-line import/default -- the build gives it one
import scriptUrl from './drawStrangers?worker&url'
// Made of the app's own by fonttools: the engine reads no WOFF2, and takes one weight from each file.
import boldUrl from './fonts/Geist-Bold.ttf?url'
import regularUrl from './fonts/Geist-Regular.ttf?url'
import monoUrl from './fonts/GeistMono-Regular.ttf?url'
import type { DrawingAnswer, DrawingTools } from './messages'

/** On a busy machine it takes seconds. */
const startMs = 20_000

/** Kept, since an update of the app takes its files away. */
let tools: Promise<DrawingTools> | undefined

const loadTools = async (): Promise<DrawingTools> => {
  const urls = [engineUrl, regularUrl, boldUrl, monoUrl]
  const replies = await Promise.all(urls.map((url) => fetch(url))).catch((error: unknown) => {
    // The host is away. The next picture may have more luck.
    tools = undefined
    throw error
  })
  if (!replies.every(({ ok }) => ok)) {
    const payload = new Error('What draws pictures is gone')
    // As of code that is gone: the app then looks whether it was updated, and says so.
    window.dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }))
    throw payload
  }
  const [engine, ...fonts] = await Promise.all(replies.map((reply) => reply.arrayBuffer()))
  return { engine, fonts }
}

/** One that is ready to draw, and tells `hear` what it has drawn. */
export const startWorker = async (hear: (event: MessageEvent<DrawingAnswer>) => void): Promise<Worker> => {
  const found = await (tools ??= loadTools())
  const worker = new Worker(scriptUrl)
  const isReady = await new Promise<boolean>((resolve) => {
    setTimeout(resolve, startMs, false)
    worker.addEventListener('error', () => resolve(false))
    worker.addEventListener('message', ({ data }: MessageEvent<DrawingAnswer>) => resolve(!data.isBroken), {
      once: true,
    })
    worker.postMessage(found)
  })
  if (isReady) {
    worker.addEventListener('message', hear)
    return worker
  }
  worker.terminate()
  throw new Error('What draws pictures did not start')
}
