import { web3Errors } from '@bridge/web3Errors'
import { RequestError } from '@platform/ports/requests'
import type { DappRequest } from '@shared/types/dappRequest'
import type { BackgroundApi } from '../api/BackgroundApi'
import { isDappMethod } from './dappMethod'
import type { ProviderApiBase } from './ProviderApiBase'

export type ProviderRequest = Omit<DappRequest, 'data'> & { data: unknown }

/** No method's name is that long, and what is said about a request repeats it. */
const longestMethod = 100

/** What a site sends may be anything. */
function readData(data: unknown): DappRequest['data'] {
  if (typeof data !== 'object' || data === null || !('method' in data) || typeof data.method !== 'string') {
    throw web3Errors.rpc.invalidRequest('A request names its method')
  }
  if (data.method.length > longestMethod) throw web3Errors.rpc.methodNotFound()
  return { ...data, method: data.method }
}

async function findProvider({ backgroundApi, scope }: { backgroundApi: BackgroundApi; scope: string }) {
  const providers = await backgroundApi.loadProviders()
  const provider = Object.hasOwn(providers, scope) ? Reflect.get(providers, scope) : undefined
  if (!provider) throw web3Errors.rpc.methodNotSupported(`The wallet has no provider "${scope}"`)
  return provider as ProviderApiBase
}

/** Hands a site's request to the provider that it is for. */
export async function handleProviderMethods(
  message: ProviderRequest & { backgroundApi: BackgroundApi },
): Promise<{ result: unknown }> {
  try {
    return await answer(message)
  } catch (error) {
    // In the system's own words, which name who didn't answer: often the user's own node.
    const isUnreached = error instanceof RequestError
    throw isUnreached
      ? web3Errors.provider.custom({ code: -32603, message: 'The network can’t be reached' })
      : error
  }
}

async function answer({
  backgroundApi,
  ...message
}: ProviderRequest & { backgroundApi: BackgroundApi }): Promise<{ result: unknown }> {
  const provider = await findProvider({ backgroundApi, scope: message.scope })
  const request: DappRequest = { ...message, data: readData(message.data) }
  provider.admit(request)
  const { method: name, params } = request.data
  const method: unknown = Reflect.get(provider, name)
  if (!isDappMethod(method)) return { result: await provider.rpcCall(request) }
  const parameters: unknown[] = Array.isArray(params) ? params : [params]
  return { result: await method.call(provider, request, ...parameters) }
}
