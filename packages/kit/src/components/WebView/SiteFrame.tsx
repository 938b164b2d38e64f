import { useCallback, type CSSProperties } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { JsBridgeBase } from '@bridge/JsBridgeBase'
import { readReport, wrapForView, type PageOrder, type PageReport } from '@bridge/siteView'
import { useGuardedFrame } from '@components/index'
import { platform } from '@platform/index'
import { createRateLimit } from '@shared/helpers/createRateLimit'
import { createLagLimit } from './createLagLimit'
import type { WebViewProps } from './types'

/** New windows become tabs, so sites open none. */
const sandbox = 'allow-scripts allow-same-origin allow-forms'
/** Sites can offer to copy. They can't take the keyboard without a tap, or lay a video over the wallet's own pages. */
const allow = "clipboard-write *; focus-without-user-activation 'none'; picture-in-picture 'none'"

/** Reports of one page. No user makes that many. */
const mostReports = 50

/** Messages of any size may come, but the wallet has to get to all else. */
const longestLagMs = 3000

/** In a second. Even messages that nobody reads keep the wallet from all else once there are enough of them. */
const mostMessages = 5000

export type OpenFrame = {
  element: HTMLIFrameElement
  jsBridge: JsBridgeBase
  order: (order: PageOrder) => void
  /** Any message, as the page's window hears it. */
  post: (message: object) => void
}

type SiteFrameProps = {
  name: string
  url: string
  style?: CSSProperties
  hear: NonNullable<WebViewProps['customReceiveHandler']>
  checkIsSeen: () => boolean
  /** Null when it is gone. */
  onOpen: (name: string, frame: OpenFrame | null) => void
  onReport: (name: string, report: PageReport) => void
  /** The browser has loaded what there was. */
  onLoad: (name: string) => void
  /** It leaves the wallet no time. */
  onFlood: (name: string) => void
  /** The site was taken away to keep the keyboard from it, and may load anew. */
  onReturn: () => void
}

/** Shows one page of a site, with its way to the wallet. */
export function SiteFrame(props: SiteFrameProps) {
  const { name, url, style, hear, checkIsSeen, onOpen, onReport, onLoad, onFlood, onReturn } = props
  const { boxRef, isTakenOut, mayLoad } = useGuardedFrame({ name, onReturn })
  const connect = useCallback(
    (element: HTMLIFrameElement) => {
      let origin = ''
      const hasRoom = createRateLimit(mostReports)
      const isBearable = createRateLimit(mostMessages)
      const leavesTime = createLagLimit(longestLagMs)
      const connection = platform.webView.connect({
        frame: element,
        onMessage: (message) => {
          const report = readReport(message)
          if (!report || !hasRoom()) return
          origin = message.origin
          onReport(name, report)
        },
        onAny: () => {
          if (isBearable() && leavesTime()) return
          // What it has sent already would be unpacked before the page gets to taking it away.
          hush()
          onFlood(name)
        },
      })
      const jsBridge = backgroundApiProxy.connectSiteFrame(element, hear, checkIsSeen)
      const hush = () => {
        connection.close()
        jsBridge.close()
      }
      const post = (data: object) => {
        if (origin) connection.post({ data, origin })
      }
      onOpen(name, { element, jsBridge, post, order: (order) => post(wrapForView(order)) })

      let isGone = false
      const load = async () => {
        await mayLoad
        if (!(await platform.webView.isSupported()) || isGone) return
        element.addEventListener('load', () => onLoad(name))
        element.src = url
      }
      void load()
      return () => {
        isGone = true
        onOpen(name, null)
        hush()
      }
    },
    [name, url, mayLoad, hear, checkIsSeen, onOpen, onReport, onLoad, onFlood],
  )
  const { host } = new URL(url)
  return (
    <div ref={boxRef} style={{ display: 'contents' }}>
      {!isTakenOut && (
        <iframe ref={connect} name={name} title={host} sandbox={sandbox} allow={allow} style={style} />
      )}
    </div>
  )
}
