import './markBackground'
import type { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { ProviderEventMessage } from '@bridge/messages'
import { vaultFactory } from '@chains/vaultFactory'
import { makeOnDemand } from '@shared/helpers/makeOnDemand'
import type { InstancesOf } from '@shared/helpers/makeOnDemand'
import { memoize } from '@shared/helpers/memoize'
import type { LocalDb } from '../dbs/local/createLocalDb'
import { localDb } from '../dbs/local/localDb'
import type { SimpleDb } from '../dbs/simple/createSimpleDb'
import { simpleDb } from '../dbs/simple/simpleDb'
import { v4dbHubs } from '../dbs/v4/v4dbHubs'
import type { V4DbHubs } from '../dbs/v4/v4dbHubs'
import { handleProviderMethods } from '../providers/handleProviderMethods'
import type { ProviderRequest } from '../providers/handleProviderMethods'
import { services } from '../services/index'
import { BackgroundApiBase } from './BackgroundApiBase'
import { SitePages } from './SitePages'

type BackgroundStores = { simpleDb: SimpleDb; localDb: LocalDb; v4dbHubs?: V4DbHubs }

type Services = InstancesOf<typeof services>

// The constructor adds every one of them.
// oxlint-disable-next-line typescript/no-unsafe-declaration-merging
export interface BackgroundApi extends Services {}

/** Owns every service and both stores; services reach each other only through it. */
// oxlint-disable-next-line typescript/no-unsafe-declaration-merging
export class BackgroundApi extends BackgroundApiBase {
  readonly simpleDb: SimpleDb
  readonly localDb: LocalDb
  /** What the previous version left. */
  readonly v4dbHubs: V4DbHubs
  readonly sitePages = new SitePages()
  /** To the wallet's hidden page, once that has started. */
  webEmbedBridge?: JsBridgeBase
  /** Who answers sites. The start needs none of them. */
  readonly loadProviders = memoize(async () => {
    const { createProviders } = await import('../providers')
    return createProviders(this)
  })

  constructor(stores: BackgroundStores = { simpleDb, localDb }) {
    super()
    this.simpleDb = stores.simpleDb
    this.localDb = stores.localDb
    this.v4dbHubs = stores.v4dbHubs ?? v4dbHubs
    makeOnDemand(services, () => ({ backgroundApi: this }), this)
    vaultFactory.setBackgroundApi(this)
    this.localDb.setBackgroundApi(this)
    this.serviceBootstrap.init()
  }

  /** Answers a site. */
  handleProviderMethods(request: ProviderRequest): Promise<{ result: unknown }> {
    return handleProviderMethods({ ...request, backgroundApi: this })
  }

  /** Tells the pages of a site, or of all sites, what changed for one of the injected providers. */
  sendForProvider(scope: string) {
    return (message: ProviderEventMessage, targetOrigin?: string): void =>
      this.sitePages.send({ scope, message, targetOrigin })
  }
}
