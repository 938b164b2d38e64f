import type { WebViewHandle } from '@kit/components/WebView/types'

/** The web view of each tab that has one, by the tab's id. */
export const webviewRefs: Partial<Record<string, { innerRef: WebViewHandle }>> = {}

export const getWebviewWrapperRef = (id?: string | null) => (id ? webviewRefs[id] : undefined)

export const crossWebviewLoadUrl = ({ url, tabId }: { url: string; tabId: string }): void =>
  getWebviewWrapperRef(tabId)?.innerRef.loadUrl(url)

/** Takes the focus from the page's field. */
export const dismissWebviewKeyboard = (id?: string | null): void =>
  getWebviewWrapperRef(id)?.innerRef.dismissKeyboard()

/** What the page sends through its sockets is dropped until it may go on. */
export const pauseDappInteraction = (id?: string | null): void =>
  getWebviewWrapperRef(id)?.innerRef.pauseWebsocket()

export const resumeDappInteraction = (id?: string | null): void =>
  getWebviewWrapperRef(id)?.innerRef.resumeWebsocket()
