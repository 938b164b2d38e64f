import axios from 'axios'
import { platform } from '@platform/index'
import { replyText } from '@platform/ports/replyText'
import { RequestError } from '@platform/ports/requests'
import type { Reply, RequestOptions } from '@platform/ports/requests'
import { AxiosError, AxiosHeaders, CanceledError } from 'axios'
import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios'
import { logRequest } from './requestLog'

/** The client library hands over a text, bytes, or a form or file, which `Response` packs. */
const packBody = async ({ data, headers }: InternalAxiosRequestConfig<BodyInit | null | undefined>) => {
  if (data === undefined || data === null || typeof data === 'string') return data ?? undefined
  const packed = new Response(data)
  // It names the form's boundary.
  if (data instanceof FormData) headers.setContentType(packed.headers.get('content-type') ?? '')
  return new Uint8Array(await packed.arrayBuffer())
}

const describeRequest = async (config: InternalAxiosRequestConfig): Promise<RequestOptions> => {
  const body = await packBody(config)
  const headers = Object.entries(config.headers.toJSON(true)).map(([name, value]) => [name, String(value)])
  return {
    url: axios.getUri(config),
    method: config.method?.toUpperCase(),
    headers: Object.fromEntries(headers),
    body,
    timeoutMs: config.timeout,
    ...(config.signal instanceof AbortSignal && { signal: config.signal }),
  }
}

const readBody = ({ reply, config }: { reply: Reply; config: InternalAxiosRequestConfig }) => {
  if (config.responseType === 'arraybuffer') return new Uint8Array(reply.body).buffer
  if (config.responseType === 'blob') return new Blob([new Uint8Array(reply.body)])
  return replyText(reply)
}

const sendAndLog = async (request: RequestOptions): Promise<Reply> => {
  const startTime = Date.now()
  try {
    const reply = await platform.requests.send(request)
    void logRequest({ request, startTime, reply })
    return reply
  } catch (error) {
    void logRequest({ request, startTime, error })
    throw error
  }
}

/**
 * The client library's transport: one request by the platform, to the host that its URL names or, under that
 * host's name, to a chosen address.
 */
export const sendThroughPlatform = async (
  config: InternalAxiosRequestConfig,
  { ip }: { ip?: string } = {},
): Promise<AxiosResponse> => {
  const reply = await describeRequest(config)
    .then((request) => sendAndLog({ ...request, ...(ip && { ip }) }))
    .catch((error: unknown) => {
      throw toAxiosError({ error, config })
    })
  const request = { responseURL: reply.url }
  const response: AxiosResponse = {
    data: readBody({ reply, config }),
    status: reply.status,
    statusText: '',
    headers: AxiosHeaders.from(reply.headers),
    config,
    request,
  }
  if (config.validateStatus?.(reply.status) ?? true) return response
  const code = reply.status < 500 ? AxiosError.ERR_BAD_REQUEST : AxiosError.ERR_BAD_RESPONSE
  throw new AxiosError(`Request failed with status code ${reply.status}`, code, config, request, response)
}

/** A request without a reply, told in the client library's codes. The platform's own failure is the cause. */
function toAxiosError({ error, config }: { error: unknown; config: InternalAxiosRequestConfig }): AxiosError {
  if (!(error instanceof RequestError)) {
    const cause = error instanceof Error ? error : new Error(String(error))
    return AxiosError.from(cause, AxiosError.ERR_BAD_OPTION, config)
  }
  if (error.kind === 'aborted') return new CanceledError(undefined, config)
  if (error.kind === 'timeout') return AxiosError.from(error, AxiosError.ECONNABORTED, config)
  // A certificate that can't be trusted keeps its own code: the network itself works.
  const code = error.kind === 'tls' ? error.code : undefined
  return AxiosError.from(error, code ?? AxiosError.ERR_NETWORK, config)
}
