import { KelvraLocalError } from '@shared/errors'
import { ensurePromiseObject } from '@shared/helpers/ensurePromiseObject'
import { ensureSerializable } from '@shared/helpers/ensureSerializable'
import type { CoreChainApi } from './types'

type ApiName = 'hd' | 'imported'

/** One chain's key code, which is loaded when one of its operations is first called. */
export class CoreChainScopeBase<Api extends CoreChainApi = CoreChainApi> {
  readonly impl: string
  /** Its key in the hub, which sets it. */
  scopeName = ''
  private readonly load: () => Promise<new () => Api>
  private readonly apiProxyCache = new Map<ApiName, Promise<Api> | undefined>()

  // Both run the same code; they differ in the credential that callers pass.
  readonly hd: Api
  readonly imported: Api

  constructor({ impl, load }: { impl: string; load: () => Promise<new () => Api> }) {
    this.impl = impl
    this.load = load
    this.hd = this._createApiProxy('hd')
    this.imported = this._createApiProxy('imported')
  }

  _createApiProxy(apiName: ApiName): Api {
    if (this.apiProxyCache.has(apiName)) {
      throw new KelvraLocalError(
        `CoreChainScopeBase _createApiProxy ERROR, apiName already defined: ${apiName}`,
      )
    }
    this.apiProxyCache.set(apiName, undefined)
    return new Proxy({} as Api, {
      get: (_target, methodName) => {
        // Or the handle itself would pass for a promise.
        if (methodName === 'then') return undefined
        return (...args: unknown[]) => this.call({ apiName, methodName, args })
      },
    })
  }

  private async call({
    apiName,
    methodName,
    args,
  }: {
    apiName: ApiName
    methodName: string | symbol
    args: unknown[]
  }): Promise<unknown> {
    if (typeof methodName !== 'string') throw new KelvraLocalError('FlowLogger api method must be string')
    const api = await this.loadApi(apiName)
    const serviceName = `${this.scopeName}.${apiName}`
    const method: unknown = Reflect.get(api, methodName)
    if (typeof method !== 'function') {
      throw new KelvraLocalError(`coreApi method not defined: coreChainApi.${serviceName}.${methodName}`)
    }
    const answer: unknown = method.apply(api, args)
    ensurePromiseObject(answer, { serviceName, methodName })
    const result = await answer
    ensureSerializable(result)
    return result
  }

  /** Calls that come while the code is loading share the one that is on its way. */
  private loadApi(apiName: ApiName): Promise<Api> {
    const known = this.apiProxyCache.get(apiName)
    if (known) return known
    const loading = this.load().then((CoreChainSoftware) => new CoreChainSoftware())
    this.apiProxyCache.set(apiName, loading)
    loading.catch(() => this.apiProxyCache.set(apiName, undefined))
    return loading
  }
}
