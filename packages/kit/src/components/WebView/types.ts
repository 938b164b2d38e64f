import type { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { JsBridgeRequest } from '@bridge/messages'
import type { StackProps } from '@components/index'
import type { ESiteMode } from '@shared/types/webTab'

/** What a page tells of itself. What isn't named stays as it was. */
export type WebViewNavigation = {
  url?: string
  title?: string
  favicon?: string
  canGoBack?: boolean
  canGoForward?: boolean
  loading?: boolean
  /** The page moved on by itself: nobody has to lead it there. */
  isInPlace?: boolean
  /** The page asks for a tab of its own. */
  isNewWindow?: boolean
}

/** The page that a web view shows, for who holds the web view. */
export type WebViewHandle = {
  jsBridge: JsBridgeBase
  /** A plain message `{ type, payload }`, past the bridge. */
  sendMessageViaInjectedScript: (message: object) => void
  loadUrl: (url: string) => void
  reload: () => void
  goBack: () => void
  goForward: () => void
  /** Takes the focus out of the page's field, which closes the phone's keyboard. */
  dismissKeyboard: () => void
  pauseWebsocket: () => void
  resumeWebsocket: () => void
  /** A picture of what the page shows now. */
  capture: () => Promise<Blob>
}

export type WebViewProps = {
  src?: string
  siteMode?: ESiteMode
  allowpopups?: boolean
  /** False while the user can't see the page: what it asks of them waits. */
  isSeen?: boolean
  /** Without them, the web view fills its parent. */
  containerProps?: StackProps
  /** Is called anew whenever there is another one, and with null at the end. */
  onWebViewRef?: (handle: WebViewHandle | null) => void
  /** Hears each message of the page before the background does. What it gives is ignored. */
  customReceiveHandler?: (message: JsBridgeRequest, bridge: JsBridgeBase) => Promise<unknown>
  onNavigation?: (navigation: WebViewNavigation) => void
}
