/*
 * Passes a call to the hidden page over the web embed bridge and returns its answer. It waits
 * until the page has reported ready and the bridge exists, then checks the origin of the page at
 * the other end before sending anything.
 */
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { KelvraLocalError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { BackgroundApi } from '../../api/BackgroundApi'
import { waitForDataLoaded } from '../../api/waitForDataLoaded'
import type { WebEmbedCall } from '../../webEmbed/messages'
import { isWebEmbedApiAllowedOrigin } from './privateWhiteLists'

/** Has the hidden page do something, as soon as it is there. */
export async function callWebEmbedPage({
  backgroundApi,
  checkIsReady,
  call: { module, method, params },
}: {
  backgroundApi: BackgroundApi
  checkIsReady: () => boolean
  call: WebEmbedCall
}): Promise<unknown> {
  // A snapshot from before the wait, used only to name the log entry.
  const state = {
    module,
    method,
    isWebEmbedApiReady: checkIsReady(),
    webEmbedBridge: Boolean(backgroundApi.webEmbedBridge),
  }
  // Both conditions are functions, so that they can be asked again while waiting. After three
  // minutes it fails.
  await waitForDataLoaded({
    data: [checkIsReady, () => Boolean(backgroundApi.webEmbedBridge)],
    logName: `ProviderApiPrivate.callWebEmbedApiProxy: ${JSON.stringify(state)}`,
    wait: 1000,
    timeout: getTimeDurationMs({ minute: 3 }),
  })
  // Read after the wait, as the bridge may have been set only during it.
  const bridge = backgroundApi.webEmbedBridge
  if (!bridge) throw new KelvraLocalError('webembed webview bridge not ready.')
  const { origin } = bridge.remoteInfo
  if (!isWebEmbedApiAllowedOrigin(origin)) {
    throw new KelvraLocalError(`callWebEmbedApiProxy not allowed origin: ${origin || 'undefined'}`)
  }
  return bridge.request({ scope: IInjectedProviderNames.$private, data: { module, method, params } })
}
