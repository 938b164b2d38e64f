import type { WebView } from '../ports/webView'
import { createPostbox } from './createPostbox'
import { createWebViewExtension } from './webViewExtension'

const isWithin = (source: MessageEventSource, site: Window | null): boolean => {
  // Any page may read this of any window.
  const { parent } = source as Window
  return source === site || (parent !== source && isWithin(parent, site))
}

export function createWebView(): WebView {
  const extension = createWebViewExtension()
  const { run, post } = createPostbox(extension)
  return {
    ...extension,
    run,
    connect: ({ frame, onMessage, onLastWords, onAny }) => {
      const hear = ({ source, data, origin }: MessageEvent<unknown>) => {
        if (onAny && source && isWithin(source, frame.contentWindow)) onAny()
        if (!source) onLastWords?.({ data, origin })
        // Any window can send messages here, and frames within the frame, too.
        else if (source === frame.contentWindow) onMessage({ data, origin })
      }
      window.addEventListener('message', hear)
      return {
        post: ({ data, origin }) => {
          const send = () => frame.contentWindow?.postMessage(data, origin)
          // A frame without a name holds the app's own code, which never stands still.
          if (frame.name) post(send)
          else send()
        },
        close: () => window.removeEventListener('message', hear),
      }
    },
  }
}
