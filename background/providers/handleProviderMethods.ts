import { web3Errors } from '@bridge/web3Errors'
import type { DappRequest } from '@shared/types/dappRequest'
import type { BackgroundApi } from '../api/BackgroundApi'
import { isDappMethod } from './dappMethod'
import type { ProviderApiBase } from './ProviderApiBase'

export type ProviderRequest = Omit<DappRequest, 'data'> & { data: unknown }

/** What a site sends may be anything. */
function readData(data: unknown): DappRequest['data'] {
  if (typeof data !== 'object' || data === null || !('method' in data) || typeof data.method !== 'string') {
    throw web3Errors.rpc.invalidRequest('A request names its method')
  }
  return { ...data, method: data.method }
}

function findProvider({
  backgroundApi: { providers },
  scope,
}: {
  backgroundApi: BackgroundApi
  scope: string
}) {
  const provider = Object.hasOwn(providers, scope) ? Reflect.get(providers, scope) : undefined
  if (!provider) throw web3Errors.rpc.methodNotSupported(`The wallet has no provider "${scope}"`)
  return provider as ProviderApiBase
}

/** Hands a site's request to the provider that it is for. */
export async function handleProviderMethods({
  backgroundApi,
  ...message
}: ProviderRequest & { backgroundApi: BackgroundApi }): Promise<{ result: unknown }> {
  const provider = findProvider({ backgroundApi, scope: message.scope })
  const request: DappRequest = { ...message, data: readData(message.data) }
  provider.admit(request)
  const { method: name, params } = request.data
  const method: unknown = Reflect.get(provider, name)
  if (!isDappMethod(method)) return { result: await provider.rpcCall(request) }
  const parameters: unknown[] = Array.isArray(params) ? params : [params]
  return { result: await method.call(provider, request, ...parameters) }
}
