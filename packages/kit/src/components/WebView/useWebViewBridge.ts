import { useCallback, useRef, useState, type RefObject } from 'react'
import type { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { WebViewHandle } from './types'

/** For who holds a web view: its bridge as state, and the way to hand in the web view. */
export function useWebViewBridge(): {
  jsBridge: JsBridgeBase | undefined
  webviewRef: RefObject<WebViewHandle | null>
  setWebViewRef: (handle: WebViewHandle | null) => void
} {
  const webviewRef = useRef<WebViewHandle>(null)
  const [jsBridge, setJsBridge] = useState<JsBridgeBase>()
  const setWebViewRef = useCallback((handle: WebViewHandle | null) => {
    webviewRef.current = handle
    if (handle) setJsBridge(handle.jsBridge)
  }, [])
  return { jsBridge, webviewRef, setWebViewRef }
}
