import { failureOf } from '../ports/hostProtocol'
import { RequestError } from '../ports/requests'
import type { Reply, RequestOptions } from '../ports/requests'
import { joinBytes } from './joinBytes'

export const longestReply = 32 * 1024 * 1024

/** Whoever answers may never end: what isn't wanted any more is neither kept nor fetched. */
export async function readBody({ body }: Response, maxBytes: number): Promise<Uint8Array<ArrayBuffer>> {
  const reader = body?.getReader()
  const parts: Uint8Array[] = []
  let length = 0
  for (;;) {
    const { value: part } = (await reader?.read()) ?? {}
    if (!part) return joinBytes(parts)
    parts.push(part)
    length += part.length
    if (length <= maxBytes) continue
    reader?.cancel().catch(() => undefined)
    throw new RequestError({ kind: 'network', message: `The reply is longer than ${maxBytes} bytes` })
  }
}

/** One request by the platform's own fetch, with failures told apart. */
export const sendByFetch = async ({
  url,
  method = 'GET',
  headers,
  body,
  timeoutMs,
  maxBytes = longestReply,
  signal,
}: Omit<RequestOptions, 'ip' | 'serverName'>): Promise<Reply> => {
  const deadline = timeoutMs ? AbortSignal.timeout(timeoutMs) : undefined
  const ends = [signal, deadline].filter((end) => end !== undefined)
  try {
    const response = await fetch(url, {
      method,
      ...(headers && { headers }),
      // The copy has a buffer of its own kind, which fetch's types ask for.
      ...(body !== undefined && { body: typeof body === 'string' ? body : new Uint8Array(body) }),
      ...(ends.length > 0 && { signal: AbortSignal.any(ends) }),
    })
    return {
      status: response.status,
      headers: Object.fromEntries(response.headers),
      url: response.url,
      body: await readBody(response, maxBytes),
    }
  } catch (error) {
    if (signal?.aborted) throw new RequestError({ kind: 'aborted', message: 'The request was aborted' })
    if (deadline?.aborted) {
      throw new RequestError({
        kind: 'timeout',
        message: `No reply within ${timeoutMs} ms`,
        code: 'ETIMEDOUT',
      })
    }
    if (error instanceof RequestError) throw error
    throw new RequestError(failureOf(error))
  }
}
