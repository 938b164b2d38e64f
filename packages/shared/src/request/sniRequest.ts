import { platform } from '@platform/index'
import type { Reply } from '@platform/ports/requests'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** Whether requests can go to a chosen address under a host's name. */
export const isSniSupported = (): boolean => platformEnv.isNative

type SniRequest = {
  ip: string
  /** The name that the server must prove to have. */
  hostname: string
  port?: number
  /** With the query. */
  path: string
  method?: string
  headers?: Record<string, string>
  body?: string
  timeout?: number
}

/** One HTTPS request to an address, whatever the host's name points to. */
export async function sniRequest({
  ip,
  hostname,
  port = 443,
  path,
  timeout,
  ...request
}: SniRequest): Promise<{ statusCode: number; headers: Reply['headers']; body: Uint8Array }> {
  const url = `https://${hostname}:${port}${path}`
  const { status, headers, body } = await platform.requests.send({ ...request, url, ip, timeoutMs: timeout })
  return { statusCode: status, headers, body }
}
