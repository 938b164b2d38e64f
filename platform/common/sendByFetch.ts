import { failureOf } from '../ports/hostProtocol'
import { RequestError } from '../ports/requests'
import type { Reply, RequestOptions } from '../ports/requests'

/** One request by the platform's own fetch, with failures told apart. */
export const sendByFetch = async ({
  url,
  method = 'GET',
  headers,
  body,
  timeoutMs,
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
      body: new Uint8Array(await response.arrayBuffer()),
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
    throw new RequestError(failureOf(error))
  }
}
