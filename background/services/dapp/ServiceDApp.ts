/*
 * Brings together what sites and the wallet have to do with each other: connections, questions to
 * the user, networks and the news for open pages. Much of the work is done in imported functions,
 * which inherited helpers turn into fields of the service, so that they can reach one another
 * through it. Two objects are shared: one keeps the requests of sites, the other puts changes to
 * connections in turn. For a transaction, checkIsAwaited comes before signing and payForSite after
 * it.
 */
import { KelvraError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { SignedTx } from '@shared/types/signedTx'
import { web3Errors } from '@bridge/web3Errors'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { NotificationTarget, ProviderApiBase } from '../../providers/ProviderApiBase'
import { SiteTurns } from '../../providers/SiteTurns'
import type { DappConnectionItem } from '../../dbs/simple/entities/SimpleDbEntityDappConnection'
import { changeConnectedAccount } from './connections/changeConnectedAccount'
import {
  deleteExistSessionBeforeConnect,
  disconnectAllWebsites,
  disconnectWebsite,
} from './connections/disconnectWebsite'
import { findInjectedAccountByOrigin } from './connections/findInjectedAccountByOrigin'
import { disconnectInactiveSessions, getAllConnectedList } from './connections/getAllConnectedList'
import { getConnectedAccounts } from './connections/getConnectedAccounts'
import type { ConnectedAccount } from './connections/getConnectedAccounts'
import { getConnectedAccountsInfo } from './connections/getConnectedAccountsInfo'
import type { SiteAccountsQuery } from './connections/getConnectedAccountsInfo'
import { removeConnectedAccounts } from './connections/removeConnectedAccounts'
import { saveConnectionSession } from './connections/saveConnectionSession'
import {
  getDappConnectNetworkAccount,
  isSupportSwitchDAppConnectionAccount,
} from './connections/switchConnectionAccount'
import { updateConnectionSession, updateWalletConnectSession } from './connections/updateConnectionSession'
import { leaveNetwork } from './networks/leaveNetwork'
import { proxyRPCCall } from './networks/proxyRPCCall'
import { getSwitchNetworkInfo, switchConnectedNetwork } from './networks/switchConnectedNetwork'
import {
  alignPrimaryAccountToHomeAccount,
  isSameConnectedAccount,
  shouldAlignPrimaryAccount,
} from './primaryAccount/alignPrimaryAccountToHomeAccount'
import {
  buildHomeSelectedAccountByDappAccount,
  syncDappAccountIfPrimaryMode,
} from './primaryAccount/syncDappAccountIfPrimaryMode'
import {
  openAddCustomTokenModal,
  openConnectionModal,
  openSignAndSendTransactionModal,
  openSignMessageModal,
} from './requests/openers'
import { openModal } from './requests/openModal'
import type { DappPage } from './requests/openModal'
import { SiteRequests } from './requests/SiteRequests'

/** Which sites see which accounts, and what they ask the user. */
export class ServiceDApp extends ServiceBase {
  /**
   * Field initialisers run after the constructor of the base class, which is why backgroundApi can
   * be used here.
   */
  private readonly requests = new SiteRequests(this.backgroundApi.servicePromise)

  /**
   * There must be one instance for the whole service, since a change that took its turn elsewhere
   * would not wait for those here.
   */
  private readonly connectionTurns = new SiteTurns(1)

  /** The home screen is being moved to a site's account. */
  isAlignPrimaryAccountProcessing = false

  // Connections
  saveConnectionSession = this.forScreens(saveConnectionSession)
  updateConnectionSession = this.forScreens(updateConnectionSession)
  changeConnectedAccount = this.forScreens(changeConnectedAccount)
  updateWalletConnectSession = this.forServices(updateWalletConnectSession)
  deleteExistSessionBeforeConnect = this.forServices(deleteExistSessionBeforeConnect)
  disconnectWebsite = this.forScreens(disconnectWebsite)
  disconnectAllWebsites = this.forScreens(disconnectAllWebsites)
  getConnectedAccountsInfo = this.forScreens(getConnectedAccountsInfo)
  getConnectedAccounts = this.forScreens(getConnectedAccounts)
  getAllConnectedList = this.forScreens(getAllConnectedList)
  isSupportSwitchDAppConnectionAccount = this.forScreens(isSupportSwitchDAppConnectionAccount)
  getDappConnectNetworkAccount = this.forScreens(getDappConnectNetworkAccount)

  /** The user and the site can change a connection at once: neither writes over what the other one has changed. */
  changeInTurn<Result>(origin: string, change: () => Promise<Result>): Promise<Result> {
    // A change that depends on the stored connection has to read it inside the callback. What was
    // read before the turn may be outdated by the time it comes.
    return this.connectionTurns.run(origin, change)
  }

  disconnectInactiveSessions(
    connections: Record<string, DappConnectionItem>,
    activeTopics: ReadonlySet<string>,
  ): Promise<void> {
    // The bare name is the imported function and not this method, so nothing calls itself here.
    // The same goes for the other methods that share their name with an import.
    return disconnectInactiveSessions({ backgroundApi: this.backgroundApi, connections, activeTopics })
  }

  removeDappConnectionAfterAccountRemove(removed: {
    accountId?: string
    indexedAccountId?: string
  }): Promise<void> {
    return removeConnectedAccounts({ ...removed, backgroundApi: this.backgroundApi })
  }

  removeDappConnectionAfterWalletRemove({ walletId }: { walletId: string }): Promise<void> {
    return removeConnectedAccounts({ walletId, backgroundApi: this.backgroundApi })
  }

  /** Null for a site that isn't connected. */
  async dAppGetConnectedAccountsInfo({
    origin,
    scope,
    isWalletConnectRequest,
  }: SiteAccountsQuery): Promise<ConnectedAccount[] | null> {
    // A missing origin is an error and not null, because null already means that the site has no
    // connection.
    if (!origin) throw web3Errors.provider.unauthorized('origin is required')
    return this.getConnectedAccounts({ origin, scope, isWalletConnectRequest })
  }

  @backgroundMethod()
  async getConnectedNetworks(query: SiteAccountsQuery): Promise<ServerNetwork[]> {
    // A site that isn't connected gives null, which becomes an empty list here, so callers needn't
    // tell the two apart.
    const accounts = (await this.getConnectedAccountsInfo(query)) ?? []
    const { serviceNetwork } = this.backgroundApi
    // Also while its node is turned off: the site is still on it.
    const networks = accounts.map(({ networkId }) => serviceNetwork.getNetworkSafe({ networkId }))
    // Networks that weren't found are dropped, so there can be fewer of them than accounts. Two
    // accounts on the same network give that network twice.
    return (await Promise.all(networks)).filter((network) => network !== undefined)
  }

  @backgroundMethod()
  findInjectedAccountByOrigin(origin: string): ReturnType<typeof findInjectedAccountByOrigin> {
    return findInjectedAccountByOrigin({ origin, backgroundApi: this.backgroundApi })
  }

  // Questions to the user
  openModal(page: DappPage): Promise<unknown> {
    // The shared objects stand after the spread, so nothing in the page can take their place. Each
    // question has to go through the same requests object, or the checks below would not know of
    // it.
    return openModal({ ...page, requests: this.requests, backgroundApi: this.backgroundApi })
  }
  openSignMessageModal = this.forScreens(openSignMessageModal)
  openSignAndSendTransactionModal = this.forServices(openSignAndSendTransactionModal)
  openConnectionModal = this.forServices(openConnectionModal)
  openAddCustomTokenModal = this.forServices(openAddCustomTokenModal)

  refuseSiteRequests(origin: string): void {
    this.requests.refuseSite(origin)
  }

  /** For the page of a request. */
  @backgroundMethod()
  async checkIsAsking(id: number): Promise<boolean> {
    return this.requests.checkIsAsking(id)
  }

  /** Ends the connection of a site that keeps asking. For a while, it asks nothing more. */
  @backgroundMethod()
  async silenceSite({ origin, isWalletConnectRequest }: DappSourceInfo): Promise<void> {
    // This comes first because disconnecting takes time, and the site could ask again meanwhile.
    this.requests.refusedSites.silence(origin)
    // Only the kind of connection that the request came by is ended. The storage type tells the
    // two kinds apart for the same origin.
    const storageType = isWalletConnectRequest ? 'walletConnect' : 'injectedProvider'
    await this.disconnectWebsite({ origin, storageType, entry: 'Request' })
  }

  /** Before anything is signed for a site. */
  checkIsAwaited({ id }: DappSourceInfo): void {
    // Returns quietly while the request still waits and throws otherwise. A request that was
    // already paid gets a text of its own, so the user can tell it from one that is merely gone.
    if (this.requests.checkIsWaiting(id)) return
    const isPaid = this.requests.checkIsPaid(id)
    const text = isPaid ? ETranslations.dapp_request_paid : ETranslations.dapp_request_gone
    const message = appLocale.intl.formatMessage({ id: text })
    throw new KelvraError({ autoToast: true, message })
  }

  /** Sends what was signed for a site, which hears its id whatever happens to the page meanwhile. */
  payForSite<Paid extends { signedTx: SignedTx } | undefined>({
    sourceInfo: { id },
    pay,
  }: {
    sourceInfo: DappSourceInfo
    pay: () => Promise<Paid>
  }): Promise<Paid> {
    // The payment is handed over as a function that hasn't been called yet, so the requests object
    // is there from its start to its result or failure. Callers must not start it themselves.
    return this.requests.pay({ id, pay })
  }

  // Networks
  switchConnectedNetwork = this.forScreens(switchConnectedNetwork)
  getSwitchNetworkInfo = this.forScreens(getSwitchNetworkInfo)
  leaveNetwork = this.forServices(leaveNetwork)
  proxyRPCCall = this.forServices(proxyRPCCall)

  // What open pages are told
  @backgroundMethod()
  notifyDAppAccountsChanged(targetOrigin: string): void {
    this.tellPages(targetOrigin, (provider, target) => provider.notifyDappAccountsChanged(target))
  }

  @backgroundMethod()
  notifyDAppChainChanged(targetOrigin: string): void {
    this.tellPages(targetOrigin, (provider, target) => provider.notifyDappChainChanged(target))
  }

  /**
   * A call answered from the cache doesn't run the body, so pages hear nothing from it. For a
   * change that must be told in any case, call the two methods above directly.
   */
  notifyDAppAccountAndChainChangedWithCache = memoize(
    async ({ targetOrigin }: { targetOrigin: string }): Promise<void> => {
      this.notifyDAppAccountsChanged(targetOrigin)
      this.notifyDAppChainChanged(targetOrigin)
    },
    { maxAge: 2000 },
  )

  /**
   * Starts the work and returns at once, so a caller can't take the return as a sign that pages
   * have been told.
   */
  private tellPages(
    targetOrigin: string,
    tell: (provider: ProviderApiBase, target: NotificationTarget) => void,
  ): void {
    const { backgroundApi } = this
    // Nobody awaits this promise, so a failure while loading or telling the providers has to be
    // logged here and doesn't reach the caller.
    void runAndLogFailure('Sites could not be told a change', async () => {
      for (const provider of Object.values(await backgroundApi.loadProviders())) {
        // The loop doesn't pick out providers by site: each one gets a send function made for its
        // own name, and the origin goes along as part of the target.
        tell(provider, { send: backgroundApi.sendForProvider(provider.providerName), targetOrigin })
      }
    })
  }

  // Sites that follow the home screen
  shouldAlignPrimaryAccount = this.forServices(shouldAlignPrimaryAccount)
  alignPrimaryAccountToHomeAccount = this.forServices(alignPrimaryAccountToHomeAccount)
  syncDappAccountIfPrimaryMode = this.forServices(syncDappAccountIfPrimaryMode)
  buildHomeSelectedAccountByDappAccount = this.forServices(buildHomeSelectedAccountByDappAccount)

  @backgroundMethod()
  async isSameConnectedAccount(accounts: Parameters<typeof isSameConnectedAccount>[0]): Promise<boolean> {
    // The imported function does the comparison; the method adds a promise and makes it available
    // as a background method.
    return isSameConnectedAccount(accounts)
  }
}
