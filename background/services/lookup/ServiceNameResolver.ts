import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceNameResolver extends ServiceBase {
  /** The addresses behind a name, the preferred one first. Nothing when the server knows none or is silent. */
  @backgroundMethod()
  async resolveName(params: ServerRequest<'resolveName'>): Promise<ServerReply<'resolveName'> | undefined> {
    try {
      const client = await this.getClient(EServiceEndpointEnum.Wallet)
      const reply = await client.get<ServerApiEnvelope<ServerReply<'resolveName'>>>(
        serverCalls.resolveName.path,
        { params },
      )
      return reply.data.data
    } catch {
      return undefined
    }
  }
}
