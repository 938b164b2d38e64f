import { devicePaths, hostTokenHeader, packMessage, unpackMessage } from '../ports/hostProtocol'
import type { DeviceAnswer, RelayReply, RelayRequest } from '../ports/hostProtocol'
import { RequestError } from '../ports/requests'
import type { Requests } from '../ports/requests'
import { sendByFetch } from './sendByFetch'

export type DeviceHost = { origin: string; token: string }

/**
 * Requests to the page's own origin go out directly, all others through the device host; directly when
 * there is none. A request takes one way only: tried on two, a payment could go out twice.
 */
export const createRequestsThroughHost = ({ host }: { host: DeviceHost | undefined }): Requests => {
  const callHost = async <T>({
    path,
    head,
    body,
    timeoutMs,
    signal,
  }: {
    path: string
    head: unknown
    body?: Uint8Array
    timeoutMs?: number
    signal?: AbortSignal
  }): Promise<{ value: T; body: Uint8Array }> => {
    if (!host) throw new RequestError({ kind: 'unsupported', message: 'A page alone cannot do this' })
    const reply = await sendByFetch({
      url: host.origin + path,
      method: 'POST',
      headers: { [hostTokenHeader]: host.token, 'content-type': 'application/octet-stream' },
      body: packMessage({ head, ...(body && { body }) }),
      ...(timeoutMs && { timeoutMs }),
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
    send: async (options) => {
      const { method = 'GET', headers = {}, body, timeoutMs, signal, ip, serverName } = options
      const url = new URL(options.url, host?.origin)
      if (!ip && (!host || url.origin === host.origin)) return sendByFetch({ ...options, url: url.href })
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
        signal,
      })
      return { ...reply.value, body: reply.body }
    },
    lookup: ask(devicePaths.lookup),
    connect: ask(devicePaths.connect),
    ping: ask(devicePaths.ping),
  }
}
