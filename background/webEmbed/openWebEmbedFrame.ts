import { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { JsBridgeRequest } from '@bridge/messages'
import { platform } from '@platform/index'
import { sealedPagePath } from '@platform/ports/hostProtocol'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { appSingletons } from '@shared/singletons/appSingletons'
import type { BackgroundApi } from '../api/BackgroundApi'
import { runAndLogFailure } from '../api/runAndLogFailure'
import { createWebEmbedApi } from './createWebEmbedApi'
import { webEmbedReadyMethod } from './messages'

export type WebEmbedFrame = {
  frame: HTMLIFrameElement
  /** The page's route, with its query. */
  hash: string
  /** Works for the services while it is open. */
  isApi?: boolean
  /** Answers what the page asks of the app. */
  answer: (method: unknown, params: unknown) => unknown
}

export type WebEmbedPage = {
  /** To another route, without loading it anew. */
  lead: (hash: string) => void
  close: () => void
}

const failedFlag = '$kelvraAppWebembedApiWebviewInitFailed'
const startTimeoutMs = getTimeDurationMs({ seconds: 30 })

class FrameBridge extends JsBridgeBase {
  constructor(
    private readonly post: (payload: unknown) => void,
    receiveHandler: (request: JsBridgeRequest) => unknown,
  ) {
    super({ receiveHandler, timeout: 0 })
  }

  sendPayload(payload: unknown): void {
    this.post(payload)
  }
}

export function openWebEmbedFrame({
  frame,
  hash,
  isApi = false,
  answer,
  backgroundApi,
}: WebEmbedFrame & { backgroundApi: BackgroundApi }): WebEmbedPage {
  let route = hash
  let address = ''
  const { webembed } = defaultLogger.app

  const loadPrivate = async () => (await backgroundApi.loadProviders()).$private
  const setIsReady = (isReady: boolean) =>
    void runAndLogFailure('The hidden page could not be put to use', async () => {
      ;(await loadPrivate()).isWebEmbedApiReady = isReady
    })
  const beReady = () => {
    clearTimeout(timer)
    webembed.webembedApiReady()
    if (!isApi) return
    Reflect.deleteProperty(globalThis, failedFlag)
    setIsReady(true)
    appSingletons.$webembedApiProxy = createWebEmbedApi(async (call) =>
      (await loadPrivate()).callWebEmbedApiProxy(call),
    )
  }
  const fail = () => {
    webembed.initTimeout()
    // The secret functions then do the work themselves.
    if (isApi) Reflect.set(globalThis, failedFlag, true)
  }

  // A sealed page has no origin that could be named.
  const bridge = new FrameBridge(
    (data) => connection.post({ data, origin: '*' }),
    ({ data }) => {
      const { method, params } = data as { method?: unknown; params?: unknown }
      return method === webEmbedReadyMethod ? beReady() : answer(method, params)
    },
  )
  const connection = platform.webView.connect({
    frame,
    onMessage: ({ data, origin }) => bridge.hear(data, { origin }),
  })
  const timer = setTimeout(fail, startTimeoutMs)
  if (isApi) backgroundApi.webEmbedBridge = bridge

  const show = () => {
    const uri = `${address}#${route}`
    webembed.webEmbedWebViewUriChanged({ uri })
    frame.src = uri
  }
  const load = async () => {
    const { default: script } = await import('./page?worker&url')
    address = sealedPagePath + script
    frame.addEventListener('load', () => webembed.loadWebEmbedWebViewComplete(), { once: true })
    show()
  }
  load().catch(fail)

  return {
    lead: (next) => {
      if (next === route) return
      route = next
      if (address) show()
    },
    close: () => {
      clearTimeout(timer)
      connection.close()
      bridge.close()
      if (backgroundApi.webEmbedBridge !== bridge) return
      backgroundApi.webEmbedBridge = undefined
      setIsReady(false)
      delete appSingletons.$webembedApiProxy
    },
  }
}
