import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { KelvraLocalError } from '@shared/errors'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

type TronResourceRequest = {
  networkId: string
  /** What the wallet server passes on to the provider of Tron resources. */
  body: {
    method: string
    url: string
    data: Record<string, unknown>
    params: Record<string, unknown>
  }
  /** Gives the whole envelope, whatever its code. */
  returnRawData?: boolean
}

const path = '/wallet/v1/proxy/trxres'

export async function sendProxyRequestWithTrxRes({
  backgroundApi: { serviceAccountProfile },
  networkId,
  body,
  returnRawData,
}: TronResourceRequest & { backgroundApi: BackgroundApi }): Promise<unknown> {
  const client = await serviceAccountProfile.getRawDataClient(EServiceEndpointEnum.Wallet)
  const { data: envelope } = await client.post<ServerApiEnvelope>(path, { networkId, ...body })
  if (returnRawData) return envelope
  if (envelope.code !== 0) {
    throw new KelvraLocalError(envelope.message || 'Failed to send proxy request with trx res')
  }
  return envelope.data
}
