import { useEffect, useEffectEvent, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { useLocaleVariant } from '@kit/hooks/useLocaleVariant'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import { EWebEmbedPrivateRequestMethod, EWebEmbedRoutePath } from '@shared/types/webEmbed'

type WebViewWebEmbedProps = {
  /** Works for the services, and isn't seen. */
  isSingleton?: boolean
  hashRoutePath?: string
  hashRouteQueryParams?: Record<string, unknown>
  /** The page asks for its end. */
  onClose?: () => void
}

const readToast = (params: unknown) => {
  const { title, message } = { title: '', message: undefined, ...(params as object | undefined) }
  return { title: String(title), message: message === undefined ? undefined : String(message) }
}

/** Shows a page of the app's own web bundle, kept apart from the app. */
export function WebViewWebEmbed(props: WebViewWebEmbedProps) {
  const { isSingleton = false, hashRoutePath = EWebEmbedRoutePath.index, hashRouteQueryParams } = props
  const frame = useRef<HTMLIFrameElement>(null)
  const theme = useThemeVariant()
  const locale = useLocaleVariant()
  const settings = Object.entries({ ...hashRouteQueryParams, theme, locale })
  const query = new URLSearchParams(settings.map(([name, value]) => [name, String(value)]))
  const hash = `${hashRoutePath}?${query}`

  const answer = useEffectEvent((method: unknown, params: unknown) => {
    if (method === EWebEmbedPrivateRequestMethod.closeWebViewModal) props.onClose?.()
    else if (method === EWebEmbedPrivateRequestMethod.showToast) Toast.message(readToast(params))
    else if (method === EWebEmbedPrivateRequestMethod.showDebugMessageDialog)
      Dialog.debugMessage({ debugMessage: params })
    else throw new Error(`The app has no ${String(method)}`)
  })
  const open = useEffectEvent((element: HTMLIFrameElement) =>
    backgroundApiProxy.openWebEmbedFrame({
      frame: element,
      hash,
      isApi: isSingleton,
      answer: (method, params) => answer(method, params),
    }),
  )
  const page = useRef<ReturnType<typeof backgroundApiProxy.openWebEmbedFrame>>(undefined)
  useEffect(() => {
    if (!frame.current) return undefined
    const opened = open(frame.current)
    page.current = opened
    return opened.close
  }, [])
  useEffect(() => page.current?.lead(hash), [hash])

  return (
    <iframe
      ref={frame}
      title={hashRoutePath}
      sandbox="allow-scripts"
      allow="focus-without-user-activation 'none'"
      hidden={isSingleton}
      style={{ width: '100%', height: '100%', border: 0 }}
    />
  )
}
