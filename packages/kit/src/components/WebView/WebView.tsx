import { useEffect, useLayoutEffect, useState, useSyncExternalStore, type CSSProperties } from 'react'
import type { PageReport } from '@bridge/siteView'
import { Stack } from '@components/index'
import { platform } from '@platform/index'
import { ESiteMode } from '@shared/types/webTab'
import { createSiteView } from './createSiteView'
import { ErrorView } from './ErrorView'
import { SiteFrame, type OpenFrame } from './SiteFrame'
import type { WebViewHandle, WebViewProps } from './types'

const fill: CSSProperties = { position: 'absolute', width: '100%', height: '100%', border: 0 }

/** A site that names no colours counts on black on white. */
const paper: CSSProperties = { ...fill, background: '#fff', colorScheme: 'normal' }

/** As wide as a desktop's window, made to fit. */
const desktopWidth = 1024
const desktop: CSSProperties = {
  width: desktopWidth,
  height: `calc(${desktopWidth}px * (100cqh / 100cqw))`,
  transform: `scale(calc(100cqw / ${desktopWidth}px))`,
  transformOrigin: '0 0',
}

const takePicture = async (element: HTMLElement): Promise<Blob> => {
  const { x, y, width, height } = element.getBoundingClientRect()
  const picture = await fetch(await platform.webView.run('capture', { x, y, width, height }))
  return picture.blob()
}

/** What leads the web view, with the frames that it has open. */
function createView() {
  let props: WebViewProps = {}
  const frames = new Map<string, OpenFrame>()
  const view = createSiteView({
    onNavigation: (navigation) => {
      const { allowpopups = false, onNavigation } = props
      if (allowpopups || !navigation.isNewWindow) onNavigation?.(navigation)
    },
    order: (name, order) => frames.get(name)?.order(order),
  })
  const createHandle = ({ element, jsBridge, order, post }: OpenFrame): WebViewHandle => ({
    jsBridge,
    sendMessageViaInjectedScript: post,
    loadUrl: view.loadUrl,
    reload: view.reload,
    goBack: view.goBack,
    goForward: view.goForward,
    dismissKeyboard: () => order({ kind: 'leaveField' }),
    pauseWebsocket: () => order({ kind: 'holdSockets', isHeld: true }),
    resumeWebsocket: () => order({ kind: 'holdSockets', isHeld: false }),
    capture: () => takePicture(element),
  })
  return {
    ...view,
    setProps: (next: WebViewProps) => {
      props = next
    },
    hearPage: (frame: string, report: PageReport) => {
      view.hearPage(frame, report)
      if (report.kind !== 'needsLibrary') return
      const { library } = report
      // Without it, the site's request stays without an answer, as when the page is gone.
      platform.webView.run('addLibrary', { frame, library }).catch(() => undefined)
    },
    findHandle: (name?: string) => {
      const frame = name && frames.get(name)
      return frame ? createHandle(frame) : undefined
    },
    keepFrame: (name: string, frame: OpenFrame | null) => {
      if (frame) frames.set(name, frame)
      else frames.delete(name)
    },
    hear: async (...message: Parameters<NonNullable<WebViewProps['customReceiveHandler']>>) =>
      props.customReceiveHandler?.(...message),
    checkIsSeen: () => props.isSeen ?? true,
  }
}

/** Shows a site and lets it talk to the wallet, in browsers for which `platform.webView` is supported. */
export function WebView(props: WebViewProps) {
  const { src, siteMode, containerProps, onWebViewRef } = props
  const [view] = useState(createView)
  useLayoutEffect(() => view.setProps(props))
  const { frames, shown, failure } = useSyncExternalStore(view.subscribe, view.read)

  useLayoutEffect(() => platform.webView.subscribe(view.hearBrowser), [view])
  // Before all else is drawn: the site's first request waits for it.
  useLayoutEffect(() => {
    if (src) view.loadUrl(src)
  }, [view, src])

  // Until the first page is there, whoever holds the web view can lead it elsewhere.
  const leading = shown ?? frames.at(0)?.name
  useEffect(() => {
    const handle = view.findHandle(leading)
    if (handle) onWebViewRef?.(handle)
  }, [view, leading, onWebViewRef])
  useEffect(() => () => onWebViewRef?.(null), [onWebViewRef])

  return (
    <Stack flex={1} bg="$bgApp" {...containerProps}>
      {failure && <ErrorView {...failure} onRefresh={view.reload} />}
      <div style={{ ...fill, containerType: 'size', overflow: 'hidden' }} hidden={Boolean(failure)}>
        {frames.map(({ name, url }) => (
          <SiteFrame
            key={name}
            name={name}
            url={url}
            style={{
              ...paper,
              ...(siteMode === ESiteMode.desktop && desktop),
              ...(name !== shown && { visibility: 'hidden' }),
            }}
            hear={view.hear}
            checkIsSeen={view.checkIsSeen}
            onOpen={view.keepFrame}
            onReport={view.hearPage}
            onLoad={view.finish}
            onFlood={view.stop}
            onReturn={view.reload}
          />
        ))}
      </div>
    </Stack>
  )
}
