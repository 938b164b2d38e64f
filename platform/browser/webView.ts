import type { WebView } from '../ports/webView'
import { createPostbox } from './createPostbox'
import { createWebViewExtension } from './webViewExtension'

export function createWebView(): WebView {
  const extension = createWebViewExtension()
  const { run, post } = createPostbox(extension)
  return {
    ...extension,
    run,
    connect: ({ frame, onMessage, onLastWords }) => {
      const hear = ({ source, data, origin }: MessageEvent<unknown>) => {
        if (!source) onLastWords({ data, origin })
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
