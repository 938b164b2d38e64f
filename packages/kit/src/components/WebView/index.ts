export { canShowInFrame } from './canShowInFrame'
export { WebView } from './WebView'
export type { WebViewHandle, WebViewNavigation, WebViewProps } from './types'
