import { useEffect, useEffectEvent, useRef } from 'react'
import { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { JsBridgeRequest } from '@bridge/messages'
import type { WebViewHandle } from '@kit/components/WebView'
import { platform } from '@platform/index'
import { chartMethodPrefix, readStatus, type ChartStatus } from './page/chartMessages'

export type ChartHandle = Pick<WebViewHandle, 'sendMessageViaInjectedScript'>

export type ChartRequest = { scope?: unknown; method?: unknown; data?: unknown }

class ChartBridge extends JsBridgeBase {
  /** The page only tells things: what it asks for is posted to it. */
  sendPayload(): void {}
}

type ChartFrameProps = {
  url: string
  title: string
  /** Null at the end. */
  onWebViewRef?: (handle: ChartHandle | null) => void
  customReceiveHandler?: (message: JsBridgeRequest) => Promise<unknown>
  onStatus: (status: ChartStatus) => void
}

/**
 * Shows the chart's page, which has no origin, storage or network and reaches nothing of the wallet but this handler.
 * Another address needs another frame, or the way back would lead through the old ones.
 */
export function ChartFrame({ url, title, onWebViewRef, customReceiveHandler, onStatus }: ChartFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const isLoaded = useRef(false)
  const connection = useRef<ReturnType<typeof platform.webView.connect>>(undefined)

  const receive = useEffectEvent(async (message: JsBridgeRequest) => {
    const { method, data } = message.data as ChartRequest
    if (typeof method !== 'string' || !method.startsWith(chartMethodPrefix)) return
    const status = method === `${chartMethodPrefix}chartReady` ? readStatus(data) : undefined
    if (status) onStatus(status)
    await customReceiveHandler?.(message)
  })
  const hand = useEffectEvent((handle: ChartHandle | null) => onWebViewRef?.(handle))

  /** The frame has moved on by itself, and what is there now isn't the chart. */
  const giveUp = () => {
    connection.current?.close()
    onWebViewRef?.(null)
    onStatus('unavailable')
  }
  const hearEnd = useEffectEvent(giveUp)

  useEffect(() => {
    const element = frame.current
    if (!element) return undefined
    const bridge = new ChartBridge({ timeout: 0, receiveHandler: (message) => receive(message) })
    const end = new AbortController()
    const opened = platform.webView.connect({
      frame: element,
      onMessage: ({ data, origin }) => {
        if (!(data instanceof MessagePort)) return bridge.hear(data, { origin })
        // Its page says when it is left: the next one shows what it has, and may never be loaded.
        data.addEventListener('message', () => hearEnd(), { signal: end.signal })
        return data.start()
      },
    })
    connection.current = opened
    // A page without an origin can't be named.
    hand({ sendMessageViaInjectedScript: (data) => opened.post({ data, origin: '*' }) })
    return () => {
      end.abort()
      hand(null)
      opened.close()
      bridge.close()
    }
  }, [])

  const handleLoad = () => {
    if (isLoaded.current) giveUp()
    isLoaded.current = true
  }

  return (
    <iframe
      ref={frame}
      src={url}
      title={title}
      sandbox="allow-scripts"
      allow="focus-without-user-activation 'none'"
      onLoad={handleLoad}
      style={{ position: 'absolute', width: '100%', height: '100%', border: 0 }}
    />
  )
}
