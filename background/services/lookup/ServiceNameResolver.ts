import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** The code by which a server says that it looks up no names. */
const NOT_OFFERED = 501

export class ServiceNameResolver extends ServiceBase {
  /** The addresses behind a name, the preferred one first. Nothing when the server gives no answer. */
  @backgroundMethod()
  async resolveName(
    params: ServerRequest<'resolveName'>,
  ): Promise<(ServerReply<'resolveName'> & { isNotOffered?: boolean }) | undefined> {
    try {
      return await this.backgroundApi.callServer('resolveName', params)
    } catch (error) {
      return readErrorFields(error).code === NOT_OFFERED ? { names: [], isNotOffered: true } : undefined
    }
  }
}
