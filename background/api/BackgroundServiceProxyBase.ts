/*
 * Turns property reads into calls to the background. A stub set is a Proxy over an empty object:
 * reading a method name from it yields a function that logs its key and passes it, with the
 * arguments, to the subclass's `callBackground`. No stub knows whether its method exists; that
 * shows only when the call is answered.
 */
import { KelvraLocalError } from '@shared/errors'
import { defaultLogger } from '@shared/logger/defaultLogger'

type Stub = (...args: unknown[]) => Promise<unknown>
type StubSet = Record<string, Stub>

/** A logged log line would log itself. */
const silentKeys = new Set(['serviceApp.addLogger', 'serviceLogger.addMsg'])

/** Builds the method stubs through which screens reach the background. */
export abstract class BackgroundServiceProxyBase {
  protected readonly serviceNameSpace?: string
  private readonly _serviceCreatedNames: Record<string, true> = {}
  private readonly _proxyServiceCache = new Map<string, Stub>()

  constructor({ serviceNameSpace }: { serviceNameSpace?: string } = {}) {
    this.serviceNameSpace = serviceNameSpace
  }

  abstract callBackground(key: string, ...args: unknown[]): Promise<unknown>

  _createProxyService(name = 'ROOT'): StubSet {
    // Each name gets one stub set per instance, so the caller has to keep the set it was given.
    if (this._serviceCreatedNames[name]) {
      throw new KelvraLocalError(`_createProxyService name duplicated. name=${name}`)
    }
    this._serviceCreatedNames[name] = true
    return new Proxy<StubSet>(
      {},
      {
        // A stub set that answered `then` would hang whoever awaits it.
        get: (_, method) =>
          typeof method === 'string' && method !== 'then' ? this.stubOf(name, method) : undefined,
      },
    )
  }

  private stubOf(name: string, method: string): Stub {
    const prefix = this.serviceNameSpace ? `${this.serviceNameSpace}@` : ''
    const key = `${prefix}${name}.${method}`
    // Repeated reads return the same function, so its identity can be compared.
    const known = this._proxyServiceCache.get(key)
    if (known) return known
    const stub: Stub = (...args) => {
      if (!silentKeys.has(key)) defaultLogger.app.background.call(key)
      return this.callBackground(key, ...args)
    }
    this._proxyServiceCache.set(key, stub)
    return stub
  }
}
