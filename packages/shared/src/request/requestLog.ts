import { RequestError } from '@platform/ports/requests'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { requestHelper } from './requestHelper'

const KEPT_REQUESTS = 1000

type Headers = Record<string, string>

export type LoggedRequest = {
  id: number
  type: 'http'
  method: string
  url: string
  /** In milliseconds since 1970. */
  startTime: number
  endTime: number
  duration: number
  /** In milliseconds. */
  timeout: number | undefined
  requestHeaders: Headers
  hasRequestBody: boolean
  /** Missing when no answer came. */
  status: number | undefined
  responseURL: string | undefined
  responseContentType: string | undefined
  responseSize: number | undefined
  responseHeaders: Headers
  hasResponseBody: boolean
  /** Why no answer came. */
  serverError: string | undefined
}

const kept: LoggedRequest[] = []
let count = 0

/** The newest first. */
export const getLoggedRequests = (): LoggedRequest[] => kept.toReversed()

/** Values that prove who asks must not get into a log. */
const maskCredentials = (headers: Headers = {}): Headers =>
  Object.fromEntries(
    Object.entries(headers).map(([name, value]) => [
      name,
      /token|authorization|cookie/i.test(name) ? '***' : value,
    ]),
  )

/** A path of ours is known, what stands behind it may be about the user. Another server's path may be the user's key. */
const shortenUrl = ({ url, isOwn }: { url: string; isOwn: boolean }): string => {
  if (!URL.canParse(url)) return ''
  const { origin, pathname } = new URL(url)
  return isOwn ? origin + pathname : origin
}

/** Keeps the facts of a request that is over, without what was said. Never rejects. */
export async function logRequest({
  request: { url, method = 'GET', headers, body, timeoutMs },
  startTime,
  reply,
  error,
}: {
  request: RequestOptions
  startTime: number
  reply?: Reply
  error?: unknown
}): Promise<void> {
  const endTime = Date.now()
  const isOwn = await requestHelper.checkIsKelvraDomain(url).catch(() => false)
  kept.push({
    id: ++count,
    type: 'http',
    method,
    url: shortenUrl({ url, isOwn }),
    startTime,
    endTime,
    duration: endTime - startTime,
    timeout: timeoutMs,
    requestHeaders: isOwn ? maskCredentials(headers) : {},
    hasRequestBody: body !== undefined,
    status: reply?.status,
    responseURL: reply && shortenUrl({ url: reply.url, isOwn }),
    responseContentType: reply?.headers['content-type'],
    responseSize: reply?.body.length,
    responseHeaders: isOwn ? maskCredentials(reply?.headers) : {},
    hasResponseBody: Boolean(reply?.body.length),
    // Messages may quote the address.
    serverError: error instanceof RequestError ? (error.code ?? error.kind) : undefined,
  })
  if (kept.length > KEPT_REQUESTS) kept.shift()
}
