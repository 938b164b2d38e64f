import type { WebViewCommands, WebViewEvent } from './webViewExtension'

type SiteMessage = { data: unknown; origin: string }

/** Where sites run, each kept from the app and from the others by the browser. */
export type WebView = {
  /** Whether sites can be shown within the app. Elsewhere they open beside it. */
  isSupported: () => Promise<boolean>
  /** Fails where sites can't be shown. */
  run: <Name extends keyof WebViewCommands>(
    command: Name,
    argument: WebViewCommands[Name]['argument'],
  ) => Promise<WebViewCommands[Name]['result']>
  /** What becomes of the sites in frames. Returns what ends the subscription. */
  subscribe: (listener: (event: WebViewEvent) => void) => () => void
  /** The way to the pages that a frame shows, one after the other. */
  connect: (options: {
    frame: HTMLIFrameElement
    /** From that frame's own page only, with the origin as the browser knows it. */
    onMessage: (message: SiteMessage) => void
    /** From a page that is being left, in whatever frame: it has no window any more that would tell which. */
    onLastWords?: (message: SiteMessage) => void
    /** For each message from that frame, whatever it is, and from frames within it. */
    onAny?: () => void
  }) => WebViewConnection
}

type WebViewConnection = {
  /** Reaches a page of this origin, and none that took its place. */
  post: (message: SiteMessage) => void
  close: () => void
}
