import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraLocalError } from '@shared/errors'
import { parseRPCResponse } from '@shared/helpers/parseRPCResponse'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

type ProxyRequest = ServerRequest<'proxyWallet'> & {
  /** When an item fails, gives all items as they came, and doesn't throw. */
  returnRawData?: boolean
  /** The items are the node's own JSON-RPC answers. */
  isJsonRpc?: boolean
}

/** Has the wallet server ask a node. The answers come in the order of the requests. */
export async function sendProxyRequest({
  backgroundApi: { serviceAccountProfile },
  networkId,
  body,
  returnRawData,
  isJsonRpc,
}: ProxyRequest & { backgroundApi: BackgroundApi }): Promise<unknown[]> {
  const client = await serviceAccountProfile.getClient(EServiceEndpointEnum.Wallet)
  const reply = await client.post<ServerApiEnvelope<ServerReply<'proxyWallet'>>>(
    serverCalls.proxyWallet.path,
    { networkId, body },
  )
  const answers = reply.data.data.data
  if (isJsonRpc) return answers.map(parseRPCResponse)
  const failed = answers.find(({ success }) => !success)
  if (!failed) return answers.map(({ data }) => data)
  if (returnRawData) return answers
  throw new KelvraLocalError(failed.error || 'Failed to send proxy request')
}
