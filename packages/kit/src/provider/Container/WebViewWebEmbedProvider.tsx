import { useState } from 'react'
import { WebViewWebEmbedSingleton } from '@kit/components/WebViewWebEmbed/WebViewWebEmbedSingleton'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { defaultLogger } from '@shared/logger/defaultLogger'

/** Opens the hidden page when somebody needs it, and a fresh one in its place each further time. */
export function WebViewWebEmbedProvider() {
  const [count, setCount] = useState(0)
  useAppEvent(EAppEventBusNames.LoadWebEmbedWebView, () => {
    defaultLogger.app.webembed.showWebEmbedWebView({ reason: 'eventBus.LoadWebEmbedWebView' })
    setCount((before) => before + 1)
  })
  return count > 0 && <WebViewWebEmbedSingleton key={count} />
}
