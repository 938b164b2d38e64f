/*
 * Puts sites into frames of a bare page and links each to the real bridge code, so that journeys
 * can watch what arrives. Every request is noted in `heard` and then answered by the journey's
 * background, if there is one, or else by the method's name. A request's place in `heard` is its
 * number towards the background as well.
 */
import { connectSiteFrame } from '@background/api/connectSiteFrame'
import { SitePages } from '@background/api/SitePages'
import { toNativeErrorObject } from '@bridge/bridgeErrors'
import type { HeardRequest } from './SitesPage'

const sitePages = new SitePages()
const heard: HeardRequest[] = []
const frames: { close: () => void }[] = []
let waiting: ((value: unknown) => void)[] = []

window.wallet = {
  heard,
  open: (url) => {
    const frame = document.createElement('iframe')
    frame.src = url
    const bridge = connectSiteFrame({
      frame,
      sitePages,
      answer: async ({ origin, scope, id, data, signal }) => {
        const request: HeardRequest = { origin, scope, data }
        const index = heard.push(request) - 1
        // The noted request is changed in place, so whoever reads `heard` later sees why it ended.
        signal.addEventListener('abort', () => {
          request.endedBy = String(signal.reason)
          window.endRequest?.(index, request.endedBy)
        })
        if (window.askBackground) {
          const { result, error } = await window.askBackground(index, { origin, scope, id, data })
          if (error) throw toNativeErrorObject(error)
          return result
        }
        const method = typeof data === 'object' && data && 'method' in data && data.method
        // Pages look it up by themselves.
        if (method === 'eth_chainId') return undefined
        if (method === 'fail') throw Object.assign(new Error('No'), { code: 4001 })
        // Other methods get the origin the bridge reported, which shows a journey whom the wallet
        // takes the site for.
        return method === 'wait' ? new Promise((resolve) => waiting.push(resolve)) : origin
      },
    })
    // A frame loads only once it is in the document, so the bridge is in place before the site's
    // first script runs.
    document.body.append(frame)
    const close = () => {
      bridge.close()
      frame.remove()
    }
    // The first frame gets 0, the next 1. Closed ones stay in the list, so the numbers hold.
    return frames.push({ close }) - 1
  },
  close: (frame) => frames[frame].close(),
  answerWaiting: () => {
    // With two waiting, the first gets 0 and the second 1; emptying the list makes the next round
    // start at 0 again.
    for (const [index, answer] of waiting.entries()) answer(index)
    waiting = []
  },
  tell: (event) => sitePages.send(event),
}
