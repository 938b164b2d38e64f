import type { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointClient } from '@shared/request/getEndpointClient'
import { handleServerError } from '@shared/request/checkReply'
import type { BackgroundApi } from './BackgroundApi'

export type ServiceOptions = { backgroundApi: BackgroundApi }

/** What every background service has: the way to the others, and the clients of the server's endpoint families. */
export class ServiceBase {
  readonly backgroundApi: BackgroundApi

  constructor({ backgroundApi }: ServiceOptions) {
    this.backgroundApi = backgroundApi
  }

  /** A failing envelope rejects with the server's error. */
  getClient(name: EServiceEndpointEnum) {
    return getEndpointClient({ name })
  }

  /** The caller checks the envelope itself, with `handleServerError`. */
  getRawDataClient(name: EServiceEndpointEnum) {
    return getEndpointClient({ name, autoHandleError: false })
  }

  handleServerError = handleServerError
}
