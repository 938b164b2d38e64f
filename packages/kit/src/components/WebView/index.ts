export { canShowInFrame } from './canShowInFrame'
export { useWebViewBridge } from './useWebViewBridge'
export { WebView } from './WebView'
export type { WebViewHandle, WebViewNavigation, WebViewProps } from './types'
