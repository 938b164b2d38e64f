import type { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { AwaitedRequest, JsBridgeRequest } from '@bridge/messages'
import { KelvraLocalError } from '@shared/errors'
import type { SimpleDb } from '../dbs/simple/createSimpleDb'
import type { BackgroundApi } from './BackgroundApi'
import { isBackgroundMethod } from './backgroundMethod'
import { BackgroundServiceProxyBase } from './BackgroundServiceProxyBase'
import { openWebEmbedFrame, type WebEmbedFrame, type WebEmbedPage } from '../webEmbed/openWebEmbedFrame'
import { connectSiteFrame } from './connectSiteFrame'
import { getBackgroundServiceApi } from './getBackgroundServiceApi'
import { ServiceBase } from './ServiceBase'

type Method = (...args: never[]) => unknown

/** A service as a screen sees it: its methods alone, each answering by a promise. */
type Proxied<Service> = {
  readonly [Name in keyof Service as Service[Name] extends Method ? Name : never]: Service[Name] extends (
    ...args: infer Args
  ) => infer Result
    ? (...args: Args) => Promise<Awaited<Result>>
    : never
}

type ServiceName = Extract<keyof BackgroundApi, `service${string}`>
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
  if (import.meta.env.DEV && target instanceof ServiceBase && !isBackgroundMethod(method)) {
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

const getServiceNames = (backgroundApi: BackgroundApi): string[] =>
  Object.keys(backgroundApi).filter((name) => /^service[A-Z]/.test(name))

const createStubSets = ({ proxy, names }: { proxy: BackgroundServiceProxyBase; names: string[] }) =>
  Object.fromEntries(names.map((name) => [name, proxy._createProxyService(name)]))

class Proxies extends BackgroundServiceProxyBase {
  readonly simpleDb: ProxiedEntities

  constructor(readonly backgroundApi: BackgroundApi) {
    super()
    Object.assign(this, createStubSets({ proxy: this, names: getServiceNames(backgroundApi) }))
    this.simpleDb = createStubSets({
      proxy: new SimpleDbProxy(backgroundApi),
      names: Object.keys(backgroundApi.simpleDb),
    }) as ProxiedEntities
  }

  callBackground(key: string, ...args: unknown[]) {
    return runInBackground({ backgroundApi: this.backgroundApi, key, args })
  }

  /** From a site's link or code. */
  readonly walletConnect = {
    connectToDapp: (uri: string): Promise<void> => this.backgroundApi.serviceWalletConnect.connectToDapp(uri),
  }

  /** Answers a site's page. */
  bridgeReceiveHandler = async ({ scope = '', origin = '', ...message }: AwaitedRequest) => {
    const { data, id, internal, signal } = message
    const checkIsSeen = () => this.backgroundApi.sitePages.checkIsSeen(origin)
    const request = { scope, origin, data, id, internal, signal, checkIsSeen }
    return (await this.backgroundApi.handleProviderMethods(request)).result
  }

  /**
   * Lets the sites in a frame talk to the wallet, until the bridge is closed. `hear` is told of each request first, and
   * refuses it by failing. While `checkIsSeen` says no, what the sites ask of the user waits.
   */
  connectSiteFrame = (
    frame: HTMLIFrameElement,
    hear?: (request: JsBridgeRequest, bridge: JsBridgeBase) => Promise<unknown>,
    checkIsSeen?: () => boolean,
  ): JsBridgeBase => {
    const { sitePages } = this.backgroundApi
    return connectSiteFrame({
      frame,
      sitePages,
      checkIsSeen,
      answer: async (request, bridge) => {
        await hear?.(request, bridge)
        return this.bridgeReceiveHandler(request)
      },
    })
  }

  /** Loads a page of the app's own web bundle into a frame. */
  openWebEmbedFrame = (options: WebEmbedFrame): WebEmbedPage =>
    openWebEmbedFrame({ ...options, backgroundApi: this.backgroundApi })
}

/** The only door from the screens to the background. */
export type BackgroundApiProxy = Proxies & ProxiedServices
export const createBackgroundApiProxy = ({
  backgroundApi,
}: {
  backgroundApi: BackgroundApi
}): BackgroundApiProxy => new Proxies(backgroundApi) as BackgroundApiProxy
