import { memo } from 'react'
import { GlobalJotaiReady } from '@kit/provider/GlobalJotaiReady'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EWebEmbedRoutePath } from '@shared/types/webEmbed'
import { WebViewWebEmbed } from './WebViewWebEmbed'

/** The one hidden page that works for the services. */
export const WebViewWebEmbedSingleton = memo(function WebViewWebEmbedSingleton() {
  defaultLogger.app.webembed.renderWebviewSingleton()
  return (
    <GlobalJotaiReady>
      <WebViewWebEmbed isSingleton hashRoutePath={EWebEmbedRoutePath.webEmbedApi} />
    </GlobalJotaiReady>
  )
})
