import { BaseScene, LogToLocal } from '../base'

type NetworkReply = {
  /** Names the HTTP client. */
  requestType: string
  method?: string
  path?: string
  statusCode?: number
  requestId?: string
  responseCode?: number | string
  responseErrorMessage?: string
}

const ownPath = /^\/[a-z-]+\/v\d+\/[^?#]*/

/** Our own servers' paths are known; the address of another node may hold the user's access key. */
const describeTarget = (url: string) => (URL.canParse(url) ? new URL(url).origin : ownPath.exec(url)?.[0])

export class NetworkScene extends BaseScene {
  @LogToLocal() end({ path = '', ...reply }: NetworkReply) {
    return { ...reply, path: describeTarget(path) }
  }
}
