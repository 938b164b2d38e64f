/*
 * Declares local events that trace the web-embed page, from showing and rendering the web view to
 * its API becoming ready and being called. No state is kept and no order is enforced; the sequence
 * is up to the callers. Plain stages return true, since the event itself is the news. Those with
 * details return text, a pair or picked fields.
 */
import { BaseScene, LogToLocal, pickFields } from '../base'

/** The life of the hidden web-embed page. */
export class WebembedScene extends BaseScene {
  @LogToLocal() showWebEmbedWebView({ reason }: { reason?: string }) {
    // With || an empty string becomes 'unknown' as well, not just a missing reason.
    return reason || 'unknown'
  }

  @LogToLocal() webEmbedWebViewUriChanged({ uri, remoteUrl }: { uri?: string; remoteUrl?: string }) {
    return [uri || 'unknown', remoteUrl || 'unknown']
  }

  @LogToLocal() initTimeout() {
    return true
  }

  @LogToLocal() emitRenderEvent() {
    return true
  }

  @LogToLocal() renderWebview() {
    return true
  }

  @LogToLocal() renderWebviewSingleton() {
    return true
  }

  @LogToLocal() webembedApiReady() {
    return true
  }

  @LogToLocal() webembedApiNotReady() {
    return true
  }

  @LogToLocal() loadWebEmbedWebViewComplete() {
    return true
  }

  /**
   * Returns only true: the entry tells that the key was asked for and must not contain the key.
   */
  @LogToLocal() getSensitiveEncodeKey() {
    return true
  }

  @LogToLocal() renderHtmlRoot() {
    return true
  }

  @LogToLocal() renderHtmlWebembedPage() {
    return true
  }

  @LogToLocal() callPageInit() {
    return true
  }

  @LogToLocal() callPageGetEncodeKey() {
    return true
  }

  @LogToLocal() callPageGetEncodeKeySuccess() {
    return true
  }

  @LogToLocal() callPageApiReady() {
    return true
  }

  @LogToLocal() privateProviderStatus(status: { init?: boolean; isWebEmbedApiReady?: boolean }) {
    return pickFields(status, 'init', 'isWebEmbedApiReady')
  }

  @LogToLocal() webembedApiCallResultIsUndefined({ module, method }: { module?: string; method?: string }) {
    return [module || 'unknown', method || 'unknown']
  }
}
