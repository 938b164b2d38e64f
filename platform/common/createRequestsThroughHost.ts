import {
  devicePaths,
  hostChallengeHeader,
  hostTokenHeader,
  packMessage,
  unpackMessage,
} from '../ports/hostProtocol'
import type { DeviceAnswer, RelayReply, RelayRequest } from '../ports/hostProtocol'
import { RequestError } from '../ports/requests'
import type { Reply, RequestOptions, Requests } from '../ports/requests'
import { sendByFetch } from './sendByFetch'

type DeviceHost = {
  origin: string
  /** The answer to a challenge of the host, at first to that of its page. Nothing where this browser has no key. */
  getToken: (options: { challenge?: string }) => Promise<string | undefined>
  storeKeyAgain?: () => Promise<void>
}

/** Stands before a reply's body, with its headers. */
const longestHead = 64 * 1024

/**
 * Requests to the page's own origin go out directly, all others through the device host; directly when
 * there is none. A request takes one way only: tried on two, a payment could go out twice.
 */
export const createRequestsThroughHost = ({ host }: { host: DeviceHost | undefined }): Requests => {
  const sendToHost = async (options: RequestOptions): Promise<Reply> => {
    const send = async (challenge?: string) => {
      const token = await host?.getToken({ challenge })
      return sendByFetch({ ...options, headers: { ...options.headers, [hostTokenHeader]: token ?? '' } })
    }
    const reply = await send()
    const challenge = reply.headers[hostChallengeHeader]
    // The host began anew since. It did nothing of what it refused.
    return reply.status === 403 && challenge ? send(challenge) : reply
  }

  const callHost = async <T>({
    path,
    head,
    body,
    timeoutMs,
    maxBytes,
    signal,
  }: {
    path: string
    head: unknown
    body?: Uint8Array
    timeoutMs?: number
    maxBytes?: number
    signal?: AbortSignal
  }): Promise<{ value: T; body: Uint8Array }> => {
    if (!host) throw new RequestError({ kind: 'unsupported', message: 'A page alone cannot do this' })
    const reply = await sendToHost({
      url: host.origin + path,
      method: 'POST',
      headers: { 'content-type': 'application/octet-stream' },
      body: packMessage({ head, ...(body && { body }) }),
      ...(timeoutMs && { timeoutMs }),
      ...(maxBytes && { maxBytes: maxBytes + longestHead }),
      ...(signal && { signal }),
    })
    if (reply.status !== 200) {
      const message = `The device host refused the call: ${new TextDecoder().decode(reply.body)}`
      throw new RequestError({ kind: 'network', message })
    }
    const message = unpackMessage(reply.body)
    const answer = message.head as DeviceAnswer<T>
    if (!answer.ok) throw new RequestError(answer.failure)
    return { value: answer.value, body: message.body }
  }

  const ask =
    <Options extends { timeoutMs?: number }, T>(path: string) =>
    async (options: Options): Promise<T> =>
      (await callHost<T>({ path, head: options, timeoutMs: options.timeoutMs })).value

  return {
    isLetIn: async () => !host || (await host.getToken({})) !== undefined,
    stayLetIn: async () => host?.storeKeyAgain?.(),
    answerHost: async (options) => host?.getToken(options),
    send: async (options) => {
      const { method = 'GET', headers = {}, body, timeoutMs, maxBytes, signal, ip, serverName } = options
      const url = new URL(options.url, host?.origin)
      if (!ip && !host) return sendByFetch({ ...options, url: url.href })
      if (!ip && url.origin === host?.origin) return sendToHost({ ...options, url: url.href })
      const head: RelayRequest = {
        url: url.href,
        method,
        headers,
        ...(ip && { ip }),
        ...(serverName && { serverName }),
      }
      const reply = await callHost<RelayReply>({
        path: devicePaths.request,
        head,
        body: typeof body === 'string' ? new TextEncoder().encode(body) : body,
        timeoutMs,
        maxBytes,
        signal,
      })
      return { ...reply.value, body: reply.body }
    },
    lookup: ask(devicePaths.lookup),
    connect: ask(devicePaths.connect),
    ping: ask(devicePaths.ping),
    describeNetwork: ask(devicePaths.describeNetwork),
  }
}
