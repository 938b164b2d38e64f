/*
 * Keeps the sessions that outside sites have with the wallet in step with the connections stored
 * in the app. The client is started once, on first need, and shared by the methods that reach for
 * it; the table of chains is rebuilt after five minutes or when a network is missing from it. A
 * change of accounts is first written into the session and then told to the site as events, one at
 * a time for each topic. In the other direction, a session that the site ends removes the
 * connections that name its topic.
 */
import { memoize } from '@shared/helpers/memoize'
import { stableStringify } from '@shared/helpers/stableStringify'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SessionTypes } from '@walletconnect/types'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { ConnectionAccountInfo } from '../../dbs/simple/dappConnectionSlots'
import { SiteTurns } from '../../providers/SiteTurns'
import { WalletConnectDappSide } from '../dappSide/WalletConnectDappSide'
import { buildChainTable, findFamily } from './chains'
import type { WalletConnectChainInfo } from './chains'
import { hasStoredSessions, removeClientKeys } from './client/createClientStorage'
import { connectToDapp, explain } from './connectToDapp'
import {
  buildWalletConnectNamespace,
  getAvailableNetworkIds,
  getNotSupportedChains,
  getSessionApprovalAccountInfo,
} from './namespaces'
import type { SessionProposal, SessionSlot } from './namespaces'
import { parseWalletSessionNamespace } from './parseWalletSessionNamespace'
import type { ParsedSession } from './parseWalletSessionNamespace'
import { sessionErrors } from './sessionErrors'
import { moveNamespaces, parseWalletConnectFullAddress, tellAccountsLater } from './sessions'
import { WalletConnectWalletSide } from './WalletConnectWalletSide'

/**
 * By topic.
 */
type Sessions = Record<string, SessionTypes.Struct>

/** Sites outside the app's browser, which reach the wallet by sessions. */
export class ServiceWalletConnect extends ServiceBase {
  /** In place of the build's. */
  relayUrl?: string

  readonly walletSide = new WalletConnectWalletSide({ backgroundApi: this.backgroundApi })

  /** The sessions with wallets elsewhere, whose accounts are used here. */
  readonly dappSide = new WalletConnectDappSide({ backgroundApi: this.backgroundApi })

  /** One by one: a site takes what it hears last for what holds. */
  private readonly news = new SiteTurns(1)

  /** Loaded when it is first needed. */
  private readonly getWallet = memoize(() => this.walletSide.start({ relayUrl: this.relayUrl }))

  /**
   * Networks can be added meanwhile, so the table is kept for a limited time.
   * updateNamespaceAndSession drops it earlier when an account's network isn't in it.
   */
  private readonly getAllChains = memoize(() => buildChainTable(this.backgroundApi), {
    maxAge: getTimeDurationMs({ minute: 5 }),
  })

  // Sites

  /** From a site's link or code. */
  @backgroundMethod()
  async connectToDapp(uri: string): Promise<void> {
    await connectToDapp({ uri, getWallet: this.getWallet, walletSide: this.walletSide })
  }

  /** Soon after the start, so that what connected sites ask arrives. */
  @backgroundMethod()
  async resumeSessions(): Promise<void> {
    // Not waited for: trouble with wallets elsewhere neither delays nor fails the sessions with
    // sites.
    void runAndLogFailure('Wallets elsewhere could not be reached', () => this.dappSide.resumeSessions())
    const topics = await this.listConnectedTopics()
    // Without a connection or a stored session there is nothing to hear, and the client isn't
    // started. Otherwise reading the sessions below starts it, which also registers its events.
    if (topics.length === 0 && !(await hasStoredSessions({ side: 'wallet' }))) return
    const sessions = await this.getActiveSessions()
    // Their end couldn't be told to the site.
    const left = Object.keys(sessions).filter((topic) => !topics.includes(topic))
    // If connections name topic t1 and the client holds t1 and t2, only t2 is ended. A session
    // without a connection would stay usable for its site while the user sees nothing of it.
    await Promise.all(left.map((topic) => this.walletConnectDisconnect(topic)))
  }

  private async listConnections() {
    const data = (await this.backgroundApi.simpleDb.dappConnection.getRawData())?.data
    return Object.values(data?.walletConnect ?? {})
  }

  private async listConnectedTopics(): Promise<string[]> {
    // Connections without a topic drop out here, as flatMap adds nothing for an empty array.
    return (await this.listConnections()).flatMap(({ walletConnectTopic }) => walletConnectTopic ?? [])
  }

  /** Another session may name the same site. */
  async checkIsConnected({ origin, topic }: { origin: string; topic: string }): Promise<boolean> {
    const connections = await this.listConnections()
    // Origin and topic have to match in the same entry. An origin alone is only what the site says
    // of itself.
    return connections.some((item) => item.origin === origin && item.walletConnectTopic === topic)
  }

  // Chains

  async getWcChainInfo(wcChain: string): Promise<WalletConnectChainInfo | undefined> {
    return (await this.getAllChains()).find((chain) => chain.wcChain === wcChain)
  }

  async getChainDataByNetworkId({
    networkId,
  }: {
    networkId: string
  }): Promise<WalletConnectChainInfo | undefined> {
    return (await this.getAllChains()).find((chain) => chain.networkId === networkId)
  }

  async getWcChainByNetworkId(network: { networkId: string }): Promise<string | undefined> {
    return (await this.getChainDataByNetworkId(network))?.wcChain
  }

  async getNotSupportedChains(namespaces: SessionProposal['optionalNamespaces']): Promise<string[]> {
    return getNotSupportedChains(namespaces, await this.getAllChains())
  }

  async getAvailableNetworkIdsForNamespace(
    requiredNamespaces: SessionProposal['requiredNamespaces'],
    optionalNamespaces: SessionProposal['optionalNamespaces'] = {},
    namespace: string,
  ): Promise<string[]> {
    return getAvailableNetworkIds(
      { requiredNamespaces, optionalNamespaces },
      namespace,
      await this.getAllChains(),
    )
  }

  /** Where a session's account of a chain family can go. */
  async getAvailableNetworkIds({ topic, impl }: { topic: string; impl: string }): Promise<string[]> {
    // A topic without a session gives no namespaces, and so an empty list.
    const namespaces = Object.entries((await this.getActiveSessions())[topic]?.namespaces ?? {})
    const chains = new Set(
      namespaces.flatMap(([key, { chains: [...own] = [] }]) => (findFamily(key)?.impl === impl ? own : [])),
    )
    // The result follows the order of the table, and chains that the table lacks are left out.
    // With eip155:1 and eip155:999 in the session and only the first in the table, one network
    // comes back.
    return (await this.getAllChains()).flatMap(({ wcChain, networkId }) =>
      chains.has(wcChain) ? networkId : [],
    )
  }

  // Proposals

  async getSessionApprovalAccountInfo(proposal: SessionProposal): Promise<SessionSlot[]> {
    return getSessionApprovalAccountInfo(proposal, await this.getAllChains())
  }

  @backgroundMethod()
  async buildWalletConnectNamespace(choice: {
    proposal: SessionProposal
    accountsInfo: ConnectionAccountInfo[]
  }): Promise<SessionTypes.Namespaces> {
    return buildWalletConnectNamespace(choice, await this.getAllChains())
  }

  // Sessions

  /** Fails as long as they can't be read: none of them may be taken for ended then. */
  async getActiveSessions(): Promise<Sessions> {
    const sessions = (await this.getWallet()).session.getAll()
    return Object.fromEntries(sessions.map((session) => [session.topic, session]))
  }

  /** Whatever becomes of it, the site ends up with what the wallet then holds. */
  async changeSession(origin: string, change: () => Promise<void>): Promise<void> {
    // The wallet side sets up its queue of changes while it starts, and throws when asked for a
    // change before that.
    await this.getWallet()
    await this.walletSide.changeSession(origin, change)
  }

  /** The site hears what the wallet holds for it, later if it can't be reached now. */
  async shareConnection(origin: string): Promise<void> {
    // The wallet side reads the stored connection in its turn and comes back to
    // updateNamespaceAndSession with its topic and accounts. Calling that method directly would
    // skip the turn, and an older choice could overwrite a newer one.
    await this.getWallet()
    await this.walletSide.shareConnection(origin)
  }

  /** The site sees the accounts and networks that are chosen now. */
  async updateNamespaceAndSession(topic: string, accountsInfo: ConnectionAccountInfo[]): Promise<void> {
    const session = (await this.getActiveSessions())[topic]
    // The session may have ended in the meantime, and a site without a connection arrives here
    // with a topic that no session has. Neither is an error.
    if (!session) return
    const known = new Set((await this.getAllChains()).map(({ networkId }) => networkId))
    // A site may just have added the network on which it goes on.
    if (accountsInfo.some(({ networkId = '' }) => !known.has(networkId))) this.getAllChains.clear()
    // Read again, since the line above may have cleared it; otherwise this is the same table as
    // before.
    const table = await this.getAllChains()
    const namespaces = moveNamespaces({ namespaces: session.namespaces, accounts: accountsInfo, table })
    // Has to be done before the events: the client refuses an event for a chain that the session
    // doesn't contain. If the update fails, nothing is told.
    await this.updateSession(topic, namespaces)
    void tellAccountsLater({
      namespaces,
      tell: (change) => this.news.run(topic, () => this.emitAccountsChangedEvent({ topic, ...change })),
    })
    // Waits in the same queue as the account events of this topic. The caller doesn't wait for
    // either, so a slow site can't hold up the change itself.
    void this.news.run(topic, () => this.batchEmitNetworkChangedEvent({ topic, accountsInfo }))
  }

  async updateSession(topic: string, namespaces: SessionTypes.Namespaces): Promise<void> {
    const wallet = await this.getWallet()
    await wallet.update({ topic, namespaces })
    // The client takes back what it couldn't send, and says nothing.
    const isSent = stableStringify(wallet.session.get(topic).namespaces) === stableStringify(namespaces)
    // Compared by content, since the client may hand back another object. The error also keeps
    // updateNamespaceAndSession from sending events about a session that didn't change.
    if (!isSent) throw explain(ETranslations.dapp_wc_offline)
  }

  async batchEmitNetworkChangedEvent({
    topic,
    accountsInfo,
  }: {
    topic: string
    accountsInfo: ConnectionAccountInfo[]
  }): Promise<void> {
    if (!topic) return
    // One after the other in the order of the accounts, so the last account's network is the last
    // that the site hears.
    for (const { networkId } of accountsInfo) {
      const walletConnectChainId = networkId && (await this.getWcChainByNetworkId({ networkId }))
      // Accounts without a network, or on one that has no WalletConnect chain, have nothing to
      // tell.
      if (!walletConnectChainId) continue
      const chainId = networkHelpers.getNetworkChainId({ networkId })
      // A failure is logged for this network alone, and the remaining ones are still told.
      await runAndLogFailure('A site could not be told its network', () =>
        this.emitNetworkChangedEvent({ topic, walletConnectChainId, chainId }),
      )
    }
  }

  async emitAccountsChangedEvent({
    topic,
    chainId,
    address,
  }: {
    topic: string
    chainId: string
    address: string
  }): Promise<void> {
    // The data is a list even for one address, as sites know it from accountsChanged of an
    // injected provider.
    const event = { name: 'accountsChanged', data: [address] }
    await (await this.getWallet()).emit({ topic, chainId, event })
  }

  async emitNetworkChangedEvent({
    topic,
    walletConnectChainId,
    chainId,
  }: {
    topic: string
    walletConnectChainId: string
    chainId: string
  }): Promise<void> {
    const event = { name: 'chainChanged', data: chainId }
    // Two forms of the same chain: the outer one says for which chain of the session the event is
    // meant, the one in data is what the site's code receives.
    await (await this.getWallet()).emit({ topic, chainId: walletConnectChainId, event })
  }

  parseWalletConnectFullAddress(text: { wcAddress: string }): { address: string; wcChain: string } {
    return parseWalletConnectFullAddress(text)
  }

  async parseWalletSessionNamespace({
    namespaces,
  }: {
    namespaces: SessionTypes.Namespaces
  }): Promise<ParsedSession> {
    return parseWalletSessionNamespace({ namespaces, table: await this.getAllChains() })
  }

  async walletConnectDisconnect(topic: string): Promise<void> {
    const wallet = await this.getWallet()
    // The client throws for a topic it doesn't know, so ending a session twice does nothing the
    // second time.
    if (!wallet.session.keys.includes(topic)) return
    await wallet.disconnect({ topic, reason: sessionErrors.userDisconnected })
  }

  /** For developers. */
  @backgroundMethod()
  async disconnectAllSessions(): Promise<void> {
    const topics = Object.keys(await this.getActiveSessions())
    await Promise.all(topics.map((topic) => this.walletConnectDisconnect(topic)))
  }

  /** The site has ended it. */
  async handleSessionDelete(topic: string): Promise<void> {
    // Found by topic, not by origin: a site that has connected anew has another topic stored, and
    // the end of its old session leaves the new connection alone.
    const ended = (await this.listConnections()).filter(
      ({ walletConnectTopic }) => walletConnectTopic === topic,
    )
    await Promise.all(
      ended.map(({ origin }) =>
        this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'walletConnect' }),
      ),
    )
  }

  /** Together with the app's data. */
  eraseKeys(): Promise<void> {
    return removeClientKeys()
  }
}
