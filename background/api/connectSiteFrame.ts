import { BridgeError, toPlainBridgeError } from '@bridge/bridgeErrors'
import { isFarewell, isFrameEnvelope, siteChannel, type FrameEnvelope } from '@bridge/frameEnvelope'
import { JsBridgeBase, type JsBridgeConfig } from '@bridge/JsBridgeBase'
import type { AwaitedRequest, JsBridgeMessage } from '@bridge/messages'
import { web3Errors } from '@bridge/web3Errors'
import { platform } from '@platform/index'
import type { WebView } from '@platform/ports/webView'
import { createRateLimit } from '@shared/helpers/createRateLimit'
import { createAwaitedRequests } from './createAwaitedRequests'
import type { SitePages } from './SitePages'

const { channel, pageName, walletName } = siteChannel

const isFromPage = (data: unknown) => isFrameEnvelope(data, { channel, frameName: pageName })

/** In a second. Who asks without end would keep the user from the wallet, and from leaving the site. */
const mostRequests = 500

type Post = (message: { data: FrameEnvelope; origin: string }) => void

class SiteBridge extends JsBridgeBase {
  constructor(private readonly options: JsBridgeConfig & { post: Post; onClose: () => void }) {
    super({ ...options, sendAsString: false })
  }

  override close(): void {
    super.close()
    this.options.onClose()
  }

  /** What else an error of the wallet holds, such as the address of the user's node, is no site's business. */
  override responseError({ error, ...answered }: Parameters<JsBridgeBase['responseError']>[0]): void {
    const { code, message, data } = toPlainBridgeError(error)
    const isForSites = error instanceof BridgeError
    super.responseError({ ...answered, error: { code, message, ...(isForSites && { data }) } })
  }

  sendPayload(message: string | JsBridgeMessage): void {
    if (typeof message === 'string' || !message.peerOrigin) throw new Error('A message needs its site')
    // As text: what an answer holds beside plain data stays here.
    const payload = JSON.stringify(message)
    const data = { channel, frameName: walletName, payload, direction: '' } as const
    this.options.post({ data, origin: message.peerOrigin })
  }
}

/** Lets the sites that a frame shows talk to the wallet, until the bridge is closed. */
export function connectSiteFrame({
  frame,
  answer,
  sitePages,
  checkIsSeen,
  webView = platform.webView,
}: {
  frame: HTMLIFrameElement
  answer: (request: AwaitedRequest, bridge: JsBridgeBase) => Promise<unknown>
  sitePages: SitePages
  checkIsSeen?: () => boolean
  webView?: Pick<WebView, 'connect'>
}): JsBridgeBase {
  const requests = createAwaitedRequests()
  const hasRoom = createRateLimit(mostRequests)
  /** Refusing takes time, too. */
  const isHeard = createRateLimit(2 * mostRequests)
  const bridge: JsBridgeBase = new SiteBridge({
    post: (message) => connection.post(message),
    receiveHandler: (message) => {
      if (!hasRoom()) throw web3Errors.provider.custom({ code: -32005, message: 'Too many requests' })
      return requests.answer(message, (request) => answer(request, bridge))
    },
    onClose: () => {
      leave()
      connection.close()
      requests.close()
    },
  })
  const connection = webView.connect({
    frame,
    onMessage: ({ data, origin }) => {
      // Every sandboxed page has the origin "null": it says nothing about whose it is.
      if (origin !== 'null' && isFromPage(data) && isHeard()) bridge.hear(data.payload, { origin })
    },
    onLastWords: ({ data, origin }) => {
      // Only the page itself knows its id.
      if (isFromPage(data) && isFarewell(data.payload)) {
        requests.pageLeft({ origin, remoteId: data.payload.leaving })
      }
    },
  })
  const leave = sitePages.add({
    get origin() {
      return requests.readOrigin()
    },
    checkIsSeen,
    send: ({ origin, ...event }) => bridge.requestSync({ ...event, peerOrigin: origin }),
  })
  return bridge
}
