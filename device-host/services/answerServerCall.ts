/*
 * Turns an HTTP request into a call of the running services and writes what they return. The body
 * is read within a limit and parsed first, then handed on with the path, the query and the headers
 * that describe the caller. Failures aren't caught here, so they reject to whoever called.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { HttpError } from '../HttpError'
import { readBody } from '../readBody'
import type { RunningServices } from './startServices'
import { TextFile } from './TextFile'

const parseBody = (bytes: Uint8Array): unknown => {
  // A request without a body is no error, though JSON.parse would throw on empty text.
  if (bytes.length === 0) return undefined
  try {
    return JSON.parse(new TextDecoder().decode(bytes))
  } catch {
    throw new HttpError({ status: 400, message: 'The body must be JSON' })
  }
}

export const answerServerCall = async ({
  url,
  request,
  response,
  services,
}: {
  url: URL
  request: IncomingMessage
  response: ServerResponse
  services: RunningServices
}): Promise<void> => {
  const readHeader = (name: string) => {
    // Node's types allow a list of values here. Such a header counts as missing.
    const value = request.headers[name]
    return typeof value === 'string' ? value : undefined
  }
  const answer = await services.answerCall({
    method: request.method ?? 'GET',
    path: url.pathname,
    query: Object.fromEntries(url.searchParams),
    origin: url.origin,
    body: parseBody(await readBody({ request, maxBytes: 8 * 1024 * 1024 })),
    currency: readHeader('x-kelvra-currency'),
    locale: readHeader('x-kelvra-locale'),
    figureLocale: readHeader('x-kelvra-figure-locale'),
    caller: {
      token: readHeader('x-kelvra-request-token') ?? '',
      instanceId: readHeader('x-kelvra-instance-id') ?? '',
      deviceName: decodeURIComponent(readHeader('x-kelvra-device-name') ?? ''),
      platform: readHeader('x-kelvra-platform') ?? '',
      version: readHeader('x-kelvra-version') ?? '',
    },
  })
  // A file skips the JSON envelope and goes out as a CSV download, whatever its name ends with.
  if (answer.data instanceof TextFile) {
    const { data, filename } = answer.data
    response
      .writeHead(200, {
        'content-type': 'text/csv; charset=utf-8',
        'content-disposition': `attachment; filename="${filename}"`,
        'cache-control': 'no-store',
      })
      .end(data)
    return
  }
  response
    .writeHead(200, { 'content-type': 'application/json', 'cache-control': 'no-store' })
    .end(JSON.stringify(answer))
}
