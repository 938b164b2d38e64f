import { platform } from '@platform/index'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { safeParseURL } from '@shared/links/safeParseURL'

/** The address has each letter beyond ASCII as the bytes of UTF-8, as the header wants them. */
const readBytes = (part: string) =>
  part.replaceAll(/%([\da-f]{2})/gi, (_, hex: string) => String.fromCharCode(Number.parseInt(hex, 16)))

/**
 * Asks a node of the user's own. Some providers put a name and a password into its address, where no request may have
 * them. In the header, they don't follow a redirect to another server either.
 */
export function requestNode({ url, headers, ...request }: RequestOptions): Promise<Reply> {
  const target = safeParseURL(url)
  const options = { timeoutMs: getTimeDurationMs({ seconds: 30 }), ...request }
  if (!target?.username && !target?.password) return platform.requests.send({ ...options, url, headers })
  const authorization = `Basic ${btoa(readBytes(`${target.username}:${target.password}`))}`
  Object.assign(target, { username: '', password: '' })
  return platform.requests.send({ ...options, url: target.href, headers: { ...headers, authorization } })
}
