import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { safeParseURL } from '@shared/links/safeParseURL'
import { createStatusError } from './createStatusError'

/** The address has each letter beyond ASCII as the bytes of UTF-8, as the header wants them. */
const readBytes = (part: string) =>
  part.replaceAll(/%([\da-f]{2})/gi, (_, hex: string) => String.fromCharCode(Number.parseInt(hex, 16)))

/**
 * Asks a node of the user's own. Some providers put a name and a password into its address, where no request may have
 * them. In the header, they don't follow a redirect to another server either.
 */
export async function requestNode({ url, headers, ...request }: RequestOptions): Promise<Reply> {
  const target = safeParseURL(url)
  const options = { timeoutMs: getTimeDurationMs({ seconds: 30 }), url, headers, ...request }
  if (target?.username || target?.password) {
    const authorization = `Basic ${btoa(readBytes(`${target.username}:${target.password}`))}`
    Object.assign(target, { username: '', password: '' })
    Object.assign(options, { url: target.href, headers: { ...headers, authorization } })
  }
  const reply = await platform.requests.send(options)
  if (reply.status === 401) throw createStatusError(reply, replyText(reply))
  return reply
}
