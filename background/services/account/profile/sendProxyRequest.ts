import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraLocalError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { parseRPCResponse } from '@shared/helpers/parseRPCResponse'
import { refuseUnanswered } from '../../network/customNetworks/refuseUnanswered'

type ProxyRequest = ServerRequest<'proxyWallet'> & {
  /** When an item fails, gives all items as they came, and doesn't throw. */
  returnRawData?: boolean
  /** The items are the node's own JSON-RPC answers. */
  isJsonRpc?: boolean
}

/** Has the wallet server ask a node. The answers come in the order of the requests. */
export async function sendProxyRequest({
  backgroundApi,
  networkId,
  body,
  returnRawData,
  isJsonRpc,
}: ProxyRequest & { backgroundApi: BackgroundApi }): Promise<unknown[]> {
  await refuseUnanswered({ backgroundApi, networkId })
  const { data: answers } = await backgroundApi.callServer('proxyWallet', { networkId, body })
  if (isJsonRpc) return answers.map(parseRPCResponse)
  const failed = answers.find(({ success }) => !success)
  if (!failed) return answers.map(({ data }) => data)
  if (returnRawData) return answers
  throw quoting(new KelvraLocalError(failed.error || 'Failed to send proxy request'))
}
