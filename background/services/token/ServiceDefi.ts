import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

export class ServiceDefi extends ServiceBase {
  /** An account's positions in protocols of others. What is missing in the query stays out. */
  @backgroundMethod()
  async fetchAccountDefi(params: ServerRequest<'fetchDefiList'>): Promise<ServerReply<'fetchDefiList'>> {
    return this.backgroundApi.callServer('fetchDefiList', params)
  }
}
