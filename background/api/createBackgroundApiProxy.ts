import { KelvraLocalError } from '@shared/errors'
import type { SimpleDb } from '../dbs/simple/createSimpleDb'
import { serviceNames } from './serviceNames'
import type { ServiceName } from './serviceNames'
import type { BackgroundApi } from './BackgroundApi'
import { isBackgroundClass } from './backgroundClass'
import { isBackgroundMethod } from './backgroundMethod'
import { BackgroundServiceProxyBase } from './BackgroundServiceProxyBase'
import { getBackgroundServiceApi } from './getBackgroundServiceApi'

type Method = (...args: never[]) => unknown

/** A service as a screen sees it: its methods alone, each answering by a promise. */
export type Proxied<Service> = {
  readonly [Name in keyof Service as Service[Name] extends Method ? Name : never]: Service[Name] extends (
    ...args: infer Args
  ) => infer Result
    ? (...args: Args) => Promise<Awaited<Result>>
    : never
}

type ProxiedServices = { readonly [Name in ServiceName]: Proxied<BackgroundApi[Name]> }
type ProxiedEntities = { readonly [Name in keyof SimpleDb]: Proxied<SimpleDb[Name]> }

const runInBackground = async ({
  backgroundApi,
  key,
  args,
}: {
  backgroundApi: BackgroundApi
  key: string
  args: unknown[]
}): Promise<unknown> => {
  const dot = key.indexOf('.')
  const serviceName = key.slice(0, dot)
  const methodName = key.slice(dot + 1)
  const target = getBackgroundServiceApi({
    serviceName: serviceName === 'ROOT' ? undefined : serviceName,
    backgroundApi,
  })
  const method: unknown = Reflect.get(target, methodName)
  if (typeof method !== 'function') throw new KelvraLocalError(`background method not found: ${key}`)
  // A forgotten mark shows during development and never breaks a user's button.
  if (import.meta.env.DEV && isBackgroundClass(target) && !isBackgroundMethod(method)) {
    throw new KelvraLocalError(`background method is not for screens: ${key}`)
  }
  return method.apply(target, args)
}

class SimpleDbProxy extends BackgroundServiceProxyBase {
  constructor(private readonly backgroundApi: BackgroundApi) {
    super({ serviceNameSpace: 'simpleDb' })
  }

  callBackground(key: string, ...args: unknown[]) {
    return runInBackground({ backgroundApi: this.backgroundApi, key, args })
  }
}

/** Each set of stubs is made when it is first read. */
const defineStubSets = ({
  on,
  names,
  make,
}: {
  on: object
  names: readonly string[]
  make: (name: string) => object
}) => {
  for (const name of names) {
    Object.defineProperty(on, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = make(name)
        Object.defineProperty(on, name, { value, enumerable: true })
        return value
      },
    })
  }
}

class Proxies extends BackgroundServiceProxyBase {
  readonly simpleDb: ProxiedEntities

  constructor(readonly backgroundApi: BackgroundApi) {
    super()
    defineStubSets({ on: this, names: serviceNames, make: (name) => this._createProxyService(name) })
    const entities = new SimpleDbProxy(backgroundApi)
    this.simpleDb = new Proxy({} as ProxiedEntities, {
      get: (known, name) => {
        if (typeof name !== 'string' || name === 'then') return undefined
        const made = Reflect.get(known, name) as object | undefined
        if (made) return made
        const stubs = entities._createProxyService(name)
        Reflect.set(known, name, stubs)
        return stubs
      },
    })
  }

  callBackground(key: string, ...args: unknown[]) {
    return runInBackground({ backgroundApi: this.backgroundApi, key, args })
  }
}

/** The only door from the screens to the background. */
export type BackgroundApiProxy = Proxies & ProxiedServices
export const createBackgroundApiProxy = ({
  backgroundApi,
}: {
  backgroundApi: BackgroundApi
}): BackgroundApiProxy => new Proxies(backgroundApi) as BackgroundApiProxy
