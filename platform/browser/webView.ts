import type { WebView } from '../ports/webView'
import { createWebViewExtension } from './webViewExtension'

export function createWebView(): WebView {
  return {
    ...createWebViewExtension(),
    connect: ({ frame, onMessage, onLastWords }) => {
      const hear = ({ source, data, origin }: MessageEvent<unknown>) => {
        if (!source) onLastWords({ data, origin })
        // Any window can send messages here, and frames within the frame, too.
        else if (source === frame.contentWindow) onMessage({ data, origin })
      }
      window.addEventListener('message', hear)
      return {
        post: ({ data, origin }) => frame.contentWindow?.postMessage(data, origin),
        close: () => window.removeEventListener('message', hear),
      }
    },
  }
}
