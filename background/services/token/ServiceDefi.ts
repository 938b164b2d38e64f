import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceDefi extends ServiceBase {
  /** An account's positions in protocols of others. What is missing in the query stays out. */
  @backgroundMethod()
  async fetchAccountDefi(params: ServerRequest<'fetchDefiList'>): Promise<ServerReply<'fetchDefiList'>> {
    const client = await this.getClient(EServiceEndpointEnum.Wallet)
    const reply = await client.get<ServerApiEnvelope<ServerReply<'fetchDefiList'>>>(
      serverCalls.fetchDefiList.path,
      { params },
    )
    return reply.data.data
  }
}
