import { getRequestWalletType } from '@shared/accounts/getRequestWalletType'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraLocalError } from '@shared/errors'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { getEndpointClient } from './getEndpointClient'

export type ServerCallOptions = {
  /** The account that the call is about: the server is told what kind of wallet it belongs to. */
  accountId?: string
  signal?: AbortSignal
  /** In milliseconds. */
  timeout?: number
  /** What a POST says in its address, beside the body. */
  query?: Record<string, string>
}

/** Has one of our own servers answer. A refusal rejects with the server's error. */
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

async function send<Name extends ServerCallName>({
  name,
  request,
  options: { accountId, query, ...options } = {},
  autoHandleError,
}: {
  name: Name
  request: ServerRequest<Name>
  options?: ServerCallOptions
  autoHandleError: boolean
}) {
  const { method, path } = serverCalls[name]
  const client = await getEndpointClient({ name: getFamily(path), autoHandleError })
  return client.request<ServerApiEnvelope<ServerReply<Name>>>({
    ...options,
    ...(method === 'GET' ? { params: request } : { params: query, data: request }),
    method,
    url: path,
    // A list goes out as its key repeated. What is missing stays out.
    paramsSerializer: { indexes: null },
    headers: accountId ? { 'X-Kelvra-Wallet-Type': getRequestWalletType({ accountId }) } : {},
  })
}

function getFamily(path: string): EServiceEndpointEnum {
  const family = Object.values(EServiceEndpointEnum).find((name) => path.startsWith(`/${name}/`))
  if (!family) throw new KelvraLocalError(`No server answers at ${path}`)
  return family
}
