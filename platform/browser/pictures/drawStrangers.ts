import { initWasm } from '@resvg/resvg-wasm'
import { drawText } from './drawText'
import { guardEngine } from './guardEngine'
import type { DrawingAnswer, DrawingQuestion, DrawingTools } from './messages'

// A worker, whose file has a security policy of its own: WebAssembly, and no network.

const answer = (message: DrawingAnswer) => postMessage(message)

const draw = (question: DrawingQuestion, fonts: Uint8Array[]): DrawingAnswer => {
  try {
    return { drawn: drawText(question, fonts) }
  } catch (error) {
    // The engine refuses by plain errors. Any other one, as of a full stack, leaves its memory in disorder.
    return { isBroken: !(error instanceof Error && error.name === 'Error') }
  }
}

addEventListener(
  'message',
  async ({ data: { engine, fonts } }: MessageEvent<DrawingTools>) => {
    const fontBytes = fonts.map((font) => new Uint8Array(font))
    try {
      const hasPauses = !/Chrom|Firefox/.test(navigator.userAgent)
      await initWasm(guardEngine(new Uint8Array(engine), { hasPauses }))
    } catch {
      answer({ isBroken: true })
      return
    }
    addEventListener('message', ({ data }: MessageEvent<DrawingQuestion>) => answer(draw(data, fontBytes)))
    answer({})
  },
  { once: true },
)
