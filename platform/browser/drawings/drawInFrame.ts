import { drawingHost, sealedPagePath } from '../../ports/hostProtocol'
import type { DrawingQuestion, Drawn } from './messages'
// oxlint-disable-next-line import/default -- the build gives it one
import script from './page?worker&url'

/** On a busy machine it takes seconds. */
const startMs = 20_000
/** What is heard of a frame comes in any order. */
const orderMs = 1000
/** The frame has a process of its own. */
const idleMs = 10_000

/** What never ends looks like this, and what is drawn on a busy machine or in a page that was put aside. */
export class TimeIsOver extends Error {}

const openFrame = () => {
  const frame = document.createElement('iframe')
  // At the wallet's own address, a drawing that never ends would hold up its other sealed frames.
  frame.src = `http://${drawingHost}:${location.port}${sealedPagePath}${script}`
  frame.tabIndex = -1
  frame.ariaHidden = 'true'
  frame.style.cssText = 'position:fixed;width:1px;height:1px;border:0;opacity:0;pointer-events:none'
  const isThere = new Promise<void>((resolve, reject) => {
    const fail = () => reject(new Error('The frame for drawings did not start'))
    setTimeout(fail, startMs)
    // Where the host is away, the browser shows a page of its own.
    frame.addEventListener('load', () => setTimeout(fail, orderMs))
    const hear = ({ source }: MessageEvent) => {
      if (source !== frame.contentWindow) return
      window.removeEventListener('message', hear)
      resolve()
    }
    window.addEventListener('message', hear)
  })
  document.body.append(frame)
  return { frame, isThere }
}

const ask = ({ contentWindow }: HTMLIFrameElement, question: DrawingQuestion, limitMs: number) =>
  new Promise<Drawn | undefined>((resolve, reject) => {
    setTimeout(() => reject(new TimeIsOver('The drawing takes too long')), limitMs)
    const { port1, port2 } = new MessageChannel()
    port1.addEventListener('message', ({ data }: MessageEvent<Drawn | undefined>) => {
      port1.close()
      resolve(data)
    })
    port1.start()
    // A sealed page has no origin that could be named.
    contentWindow?.postMessage(question, '*', [port2])
  })

let opened: ReturnType<typeof openFrame> | undefined
let timer: ReturnType<typeof setTimeout> | undefined

const close = () => {
  opened?.frame.remove()
  opened = undefined
}

/**
 * Nothing that is written in a drawing tells how long it takes. If the frame doesn't answer in time it is taken out, and
 * its process ends.
 */
export const drawInFrame = async (question: DrawingQuestion, limitMs: number): Promise<Drawn | undefined> => {
  clearTimeout(timer)
  try {
    opened ??= openFrame()
    await opened.isThere
    return await ask(opened.frame, question, limitMs)
  } catch (error) {
    close()
    throw error
  } finally {
    timer = setTimeout(close, idleMs)
  }
}
