import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

export class ServiceNameResolver extends ServiceBase {
  /** The addresses behind a name, the preferred one first. Nothing when the server knows none or is silent. */
  @backgroundMethod()
  async resolveName(params: ServerRequest<'resolveName'>): Promise<ServerReply<'resolveName'> | undefined> {
    try {
      return await this.backgroundApi.callServer('resolveName', params)
    } catch {
      return undefined
    }
  }
}
