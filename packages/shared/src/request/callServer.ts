import { getRequestWalletType } from '@shared/accounts/getRequestWalletType'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraLocalError, SecretNotSent } from '@shared/errors'
import { looksLikePrivateKey } from '@shared/helpers/looksLikePrivateKey'
import { readFields } from '@shared/helpers/readFields'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { createServerError } from './checkReply'
import { getEndpointClient } from './getEndpointClient'

export type ServerCallOptions = {
  /** The account that the call is about: the server is told what kind of wallet it belongs to. */
  accountId?: string
  signal?: AbortSignal
  /** In milliseconds. */
  timeout?: number
  /** What a POST says in its address, beside the body. */
  query?: Record<string, string>
  /** Proves who asks, to servers that have accounts. */
  token?: string
  /** The member who asks, and from which installation. */
  member?: { token: string; instanceId: string; deviceName: string }
}

/** Has one of our own servers answer. A refusal rejects with the server's error, nonsense as unreadable. */
export async function callServer<Name extends ServerCallName>(
  name: Name,
  request: ServerRequest<Name>,
  options?: ServerCallOptions,
): Promise<ServerReply<Name>> {
  return (await send({ name, request, options, autoHandleError: true })).data.data
}

/**
 * The same for callers that make something of a refusal: they get the whole envelope, whatever its code.
 * `handleServerError` throws what `callServer` would have thrown.
 */
export async function callServerRaw<Name extends ServerCallName>(
  name: Name,
  request: ServerRequest<Name>,
  options?: ServerCallOptions,
): Promise<{ envelope: ServerApiEnvelope<ServerReply<Name>>; requestId?: string }> {
  const { data: envelope, $requestId } = await send({ name, request, options, autoHandleError: false })
  return { envelope, requestId: $requestId }
}

/** The same for an answer that is a text with a proposed file name. */
export async function callServerForFile<Name extends ServerCallName>(
  name: Name,
  request: ServerRequest<Name>,
  options?: ServerCallOptions,
): Promise<{ data: string; filename?: string }> {
  const reply = await send({ name, request, options, autoHandleError: false, responseType: 'text' })
  const text = String(reply.data)
  // A refusal comes in the usual envelope, and would pass for the file.
  if (String(reply.headers['content-type']).includes('application/json')) {
    throw createServerError({ envelope: JSON.parse(text), requestId: reply.$requestId })
  }
  const [, filename] = /filename="?([^";\r\n]+)/.exec(String(reply.headers['content-disposition'])) ?? []
  return { data: text, filename }
}

/** Somebody may paste their private key or recovery phrase into any search, or type the phrase there word by word. */
async function refuseSecret(request: object): Promise<void> {
  const { keywords, networkId } = readFields(request)
  if (typeof keywords !== 'string') return
  const place = { networkId: typeof networkId === 'string' ? networkId : undefined }
  if (looksLikePrivateKey(keywords, place)) throw new SecretNotSent()
  if (!/[^\p{L}\d]/u.test(keywords.trim())) return
  const { looksLikePhrase } = await import('@shared/helpers/looksLikePhrase')
  if (looksLikePhrase(keywords, { leastWords: 5 })) throw new SecretNotSent()
}

async function send<Name extends ServerCallName>({
  name,
  request,
  options: { accountId, query, token, member, ...options } = {},
  autoHandleError,
  responseType,
}: {
  name: Name
  request: ServerRequest<Name>
  options?: ServerCallOptions
  autoHandleError: boolean
  responseType?: 'text'
}) {
  await refuseSecret(request)
  const { method, path } = serverCalls[name]
  const { url, fields } = fillPath({ path, request })
  const client = await getEndpointClient({ name: getFamily(path), autoHandleError })
  const reply = await client.request<ServerApiEnvelope<ServerReply<Name>>>({
    ...options,
    responseType,
    ...(method === 'GET' ? { params: fields } : { params: query, data: fields }),
    method,
    url,
    // A list goes out as its key repeated. What is missing stays out.
    paramsSerializer: { indexes: null },
    headers: {
      ...(accountId && { 'X-Kelvra-Wallet-Type': getRequestWalletType({ accountId }) }),
      ...(token && { Authorization: token }),
      ...(member && {
        'X-Kelvra-Request-Token': member.token,
        'X-Kelvra-Instance-Id': member.instanceId,
        // A header takes no letters beyond Latin ones.
        'X-Kelvra-Device-Name': encodeURIComponent(member.deviceName),
      }),
    },
  })
  if (responseType !== 'text' && reply.data.code === 0) {
    const { readReply } = await import('./readReply')
    Object.assign(reply.data, { data: readReply(name, reply.data.data) })
  }
  return reply
}

/** Puts the fields that a path names into it. The others go out as query or body. */
function fillPath({ path, request }: { path: string; request: object }): { url: string; fields: object } {
  const fields = new Map<string, unknown>(Object.entries(request))
  const url = path.replaceAll(/:(\w+)/g, (_, name: string) => {
    const value = encodeURIComponent(String(fields.get(name)))
    fields.delete(name)
    return value
  })
  return { url, fields: Object.fromEntries(fields) }
}

function getFamily(path: string): EServiceEndpointEnum {
  const family = Object.values(EServiceEndpointEnum).find((name) => path.startsWith(`/${name}/`))
  if (!family) throw new KelvraLocalError(`No server answers at ${path}`)
  return family
}
