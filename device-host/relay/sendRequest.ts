import { Readable } from 'node:stream'
import type { RelayReply, RelayRequest } from '@shared/endpoints/hostProtocol'
import { sendToAddress } from './sendToAddress'

export type RelayedRequest = { head: RelayRequest; body: Uint8Array<ArrayBuffer>; signal: AbortSignal; ca?: string[] }
export type RelayedReply = { reply: RelayReply; body: Readable }

/** Resolves as soon as the reply's headers are there; its body follows as a stream. */
export const sendRequest = async ({ head, body, signal, ca }: RelayedRequest): Promise<RelayedReply> => {
  const { url, method, headers, ip, serverName } = head
  if (ip) return sendToAddress({ url, method, headers, ip, serverName, body, signal, ca })
  const response = await fetch(url, { method, headers, signal, ...(body.length > 0 && { body }) })
  // fetch has unpacked the body already.
  const { 'content-encoding': _encoding, 'content-length': _length, ...rest } = Object.fromEntries(response.headers)
  return {
    reply: { status: response.status, headers: rest, url: response.url },
    body: response.body ? Readable.fromWeb(response.body) : Readable.from([]),
  }
}
