import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { ServiceBase } from '../../../api/ServiceBase'

/** What is publicly known of a chain, as the server tells it. */
export async function searchChainList({
  chainId,
  getClient,
}: Pick<ServiceBase, 'getClient'> & { chainId: number }): Promise<ServerNetwork | undefined> {
  const client = await getClient(EServiceEndpointEnum.Wallet)
  const reply = await client.get<ServerApiEnvelope<ServerReply<'searchChainList'>>>(
    serverCalls.searchChainList.path,
    { params: { keywords: chainId, showTestNet: true } },
  )
  return reply.data.data.find((network) => Number(network.chainId) === chainId)
}
