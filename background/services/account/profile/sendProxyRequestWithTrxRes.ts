/*
 * Sends a request body to the wallet server's `proxyTronResources` call and unwraps the answer:
 * the data of an envelope with code 0, an error for another code.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraLocalError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'

type TronResourceRequest = {
  networkId: string
  body: Omit<ServerRequest<'proxyTronResources'>, 'networkId'>
  /** Gives the whole envelope, whatever its code. */
  returnRawData?: boolean
}

export async function sendProxyRequestWithTrxRes({
  backgroundApi: { callServerRaw },
  networkId,
  body,
  returnRawData,
}: TronResourceRequest & { backgroundApi: BackgroundApi }): Promise<unknown> {
  const { envelope } = await callServerRaw('proxyTronResources', { networkId, ...body })
  // Comes before the test of the code, so whoever asks for the envelope must look at its code
  // himself.
  if (returnRawData) return envelope
  if (envelope.code !== 0) {
    throw quoting(new KelvraLocalError(envelope.message || 'Failed to send proxy request with trx res'))
  }
  return envelope.data
}
