/*
 * Sends a relayed request by one of two ways that give the same kind of reply: to a chosen address
 * when `ip` is set, otherwise through fetch. Headers that belong to a single connection are
 * removed before either.
 */
import { Readable } from 'node:stream'
import type { RelayReply, RelayRequest } from '@platform/ports/hostProtocol'
import { forwardedHeaders } from './forwardedHeaders'
import { sendToAddress } from './sendToAddress'

export type RelayedReply = { reply: RelayReply; body: Readable }

/** Resolves as soon as the reply's headers are there; its body follows as a stream. */
export const sendRequest = async ({
  request,
  body,
  signal,
  ca,
}: {
  request: RelayRequest
  body: Uint8Array<ArrayBuffer>
  signal: AbortSignal
  ca?: string
}): Promise<RelayedReply> => {
  const { url, method, ip, serverName } = request
  const headers = forwardedHeaders(request)
  if (ip) return sendToAddress({ url, method, headers, ip, serverName, body, signal, ca })
  // An empty body is left out, since fetch refuses any body on GET and HEAD.
  const response = await fetch(url, { method, headers, signal, ...(body.length > 0 && { body }) })
  // fetch has unpacked the body already.
  const {
    'content-encoding': _encoding,
    'content-length': _length,
    ...rest
  } = Object.fromEntries(response.headers)
  // The url is the one reached after redirects, which fetch follows by itself.
  return {
    reply: { status: response.status, headers: rest, url: response.url },
    body: response.body ? Readable.from(response.body) : Readable.from([]),
  }
}
