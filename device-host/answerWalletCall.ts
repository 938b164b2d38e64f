/*
 * Passes a request on to the wallet server as plain values and writes its answer back as JSON.
 * Errors are thrown before any of the response is written, so the caller can still choose the
 * status.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { HttpError } from './HttpError'
import { readBody } from './readBody'
import type { WalletServer } from './walletServer/createWalletServer'

/** Every endpoint family has a first folder of its own, with the version behind it. */
export const isWalletPath = (path: string): boolean => /^\/[a-z]+\/v\d+\//i.test(path)

const parseBody = (bytes: Uint8Array): unknown => {
  // A request without a body is no error, but JSON.parse would throw on empty text.
  if (bytes.length === 0) return undefined
  try {
    return JSON.parse(new TextDecoder().decode(bytes))
  } catch {
    throw new HttpError({ status: 400, message: 'The body must be JSON' })
  }
}

export const answerWalletCall = async ({
  url,
  request,
  response,
  walletServer,
}: {
  url: URL
  request: IncomingMessage
  response: ServerResponse
  walletServer: WalletServer
}): Promise<void> => {
  // A query key given twice keeps its last value: a=1&a=2 arrives as a: '2'. Bodies may have up to
  // 8 MiB, which is 8,388,608 bytes.
  const answer = await walletServer.handle({
    method: request.method ?? 'GET',
    path: url.pathname,
    query: Object.fromEntries(url.searchParams),
    headers: request.headers,
    body: parseBody(await readBody({ request, maxBytes: 8 * 1024 * 1024 })),
  })
  if (!answer) throw new HttpError({ status: 404, message: 'Not found' })
  response
    .writeHead(answer.status, { 'content-type': 'application/json', 'cache-control': 'no-store' })
    .end(JSON.stringify(answer.body))
}
