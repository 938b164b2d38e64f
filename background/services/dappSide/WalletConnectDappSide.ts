/*
 * Keeps the app's one WalletConnect client for asking wallets elsewhere, and carries what those
 * wallets send unasked into the stored accounts. The client is made on first need; making it also
 * attaches the listeners, goes through the stored answers and starts ending sessions that no
 * account uses. The handlers find the accounts concerned by the session's topic and leave the
 * change itself to updateAccount, moveAccount, tellDisconnected or keepLateAnswer. Which sessions
 * are still in use is decided by the accounts in the database, not by the client's own list.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { platform } from '@platform/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { memoize } from '@shared/helpers/memoize'
import { wait } from '@shared/helpers/timingHelpers'
import { KELVRA_UNIVERSAL_LINK_HOST, VALID_DEEP_LINK } from '@shared/links/deepLinks'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { ISignClient, JsonRpcRecord, SessionTypes, SignClientTypes } from '@walletconnect/types'
import { hasStoredSessions } from '../walletConnect/client/createClientStorage'
import { createSignClient } from '../walletConnect/client/createSignClient'
import { sessionErrors } from '../walletConnect/sessionErrors'
import { keepLateAnswer } from './keepLateAnswer'
import { findAddress, readChainId, splitAddresses } from './keepChosenAddress'
import { moveAccount, tellDisconnected, updateAccount } from './updateAccount'

type Events = SignClientTypes.EventArguments

/** The other wallet may be this very app, on another phone. */
const ownLinks = [...VALID_DEEP_LINK, `https://${KELVRA_UNIVERSAL_LINK_HOST}/`]

/** The sessions in which this app asks wallets elsewhere, and what those tell by themselves. */
export class WalletConnectDappSide {
  readonly backgroundApi: BackgroundApi

  /** Loaded when it is first needed. */
  readonly getSharedClient = memoize(() => this.start())

  constructor({ backgroundApi }: { backgroundApi: BackgroundApi }) {
    this.backgroundApi = backgroundApi
  }

  /**
   * Nothing is awaited once the client exists, so the listeners are attached before a caller of
   * getSharedClient can use it. relayUrl is read here, so it has to be set before the client is
   * first asked for.
   */
  private async start(): Promise<ISignClient> {
    const { relayUrl } = this.backgroundApi.serviceWalletConnect
    const client = await createSignClient({ side: 'dapp', relayUrl })
    // Both endings share one handler, which needs nothing but the topic that both events carry.
    client.events.on('session_delete', this.handleSessionDelete)
    client.events.on('session_expire', this.handleSessionDelete)
    client.events.on('session_update', this.handleSessionUpdate)
    client.events.on('session_event', this.handleSessionEvent)
    // Answers to what was asked before the app was last closed.
    const { history } = client.core
    // New answers and stored ones take the same way, so one record may reach keepLateAnswer more
    // than once, for example again after a restart.
    history.events.on('history_updated', this.handleAnswer)
    history.values.forEach((record) => void this.handleAnswer(record))
    // Copied at this moment, because the cleanup first awaits the accounts: keys read after that
    // could include a session approved meanwhile.
    const topics = [...client.session.keys]
    // Not awaited, so that ending old sessions over the network doesn't hold up the first use of
    // the client.
    void runAndLogFailure('Unused sessions could not be found', () =>
      this.cleanupInactiveSessions({ client, topics }),
    )
    return client
  }

  /**
   * Callers leave out the topic where the accounts of all sessions matter, as when looking for
   * unused ones.
   */
  private async getAccounts(topic?: string) {
    return (await this.backgroundApi.serviceAccount.getWalletConnectDBAccounts({ topic })).accounts
  }

  /** So that what connected wallets tell arrives. The last account may be gone, and its session still be open. */
  async resumeSessions(): Promise<void> {
    // Stored sessions are looked up only if there is no account, and without making the client. If
    // there are neither, the client isn't made here.
    const isNeeded = (await this.getAccounts()).length > 0 || (await hasStoredSessions({ side: 'dapp' }))
    if (isNeeded) await this.getSharedClient()
  }

  /** Sessions whose accounts were removed while the other wallet couldn't be told. */
  private async cleanupInactiveSessions({
    client,
    topics,
  }: {
    client: ISignClient
    /** Of earlier runs: a new session has no account yet. */
    topics: string[]
  }): Promise<void> {
    const accounts = await this.getAccounts()
    const used = accounts.map(({ connectionInfo }) => connectionInfo?.walletConnect?.topic)
    // With sessions a and b and one account on a, only b is ended. Each topic is wrapped by
    // itself, so a failure concerns that session alone.
    for (const topic of topics.filter((own) => !used.includes(own))) {
      await runAndLogFailure('An unused session could not be ended', () =>
        client.disconnect({ topic, reason: sessionErrors.userDisconnected }),
      )
    }
  }

  /**
   * An arrow field, like the other handlers, so that `this` holds when it is passed to `on`. The
   * first account is enough to learn the connection, since the accounts found share the session.
   * If there is none, the default leaves connectionInfo undefined and nobody is told.
   */
  private readonly handleSessionDelete = async ({ topic }: Events['session_expire']): Promise<void> => {
    const { backgroundApi } = this
    const [{ connectionInfo } = {}] = await this.getAccounts(topic)
    if (connectionInfo) tellDisconnected({ backgroundApi, connectionInfo })
  }

  /**
   * An update brings the session's whole set of namespaces, not a difference, so the accounts of
   * the session are all gone through again.
   */
  private readonly handleSessionUpdate = ({ topic, params }: Events['session_update']): Promise<void> =>
    this.updateAccountByNamespaces({ wcSessionTopic: topic, wcNamespaces: params.namespaces })

  private readonly handleSessionEvent = ({ topic, params }: Events['session_event']): Promise<void> =>
    this.updateAccountByEvents({ wcSessionTopic: topic, wcSessionEvent: params })

  private readonly handleAnswer = (record: JsonRpcRecord): Promise<void> =>
    runAndLogFailure('A late answer of a wallet elsewhere could not be kept', async () => {
      const { id, topic, response, request } = record
      // A record without a response is still waiting. Other methods belong to the keeping of the
      // session itself and hold no answer of the other wallet's user.
      if (response && request.method === 'wc_sessionRequest') {
        const accounts = await this.getAccounts(topic)
        await keepLateAnswer({
          backgroundApi: this.backgroundApi,
          accounts,
          id,
          response,
          request: request.params,
        })
      }
    })

  /**
   * Parses the namespaces once and offers the same addresses to the session's accounts, one after
   * the other. An account isn't simply set to the first address: if its list goes from A, B to B,
   * A, it stays at A.
   */
  async updateAccountByNamespaces({
    wcSessionTopic,
    wcNamespaces: namespaces,
  }: {
    wcSessionTopic: string
    wcNamespaces: SessionTypes.Namespaces
  }): Promise<void> {
    const { backgroundApi } = this
    const { addressMap: addresses } = await backgroundApi.serviceWalletConnect.parseWalletSessionNamespace({
      namespaces,
    })
    for (const account of await this.getAccounts(wcSessionTopic)) {
      await updateAccount({ backgroundApi, account, addresses })
    }
  }

  /** The user of the other wallet has chosen another account or network there. */
  async updateAccountByEvents({
    wcSessionTopic,
    wcSessionEvent: { chainId: wcChain, event },
  }: {
    wcSessionTopic: string
    wcSessionEvent: Events['session_event']['params']
  }): Promise<void> {
    const { backgroundApi } = this
    const chain = await backgroundApi.serviceWalletConnect.getWcChainInfo(wcChain)
    // An event on a chain that this app doesn't know changes nothing.
    if (!chain) return
    const { networkId } = chain
    // The id is built from session and network, so the event concerns the account at the network
    // it names; other accounts of the session stay as they are.
    const accountId = accountHelpers.buildExternalAccountId({ wcSessionTopic, networkId })
    const account = (await this.getAccounts(wcSessionTopic)).find(({ id }) => id === accountId)
    if (!account) return
    if (event.name === 'accountsChanged') {
      // The list of addresses and the choice in it are kept under the same key, so a place found
      // in that list can be stored as the choice.
      const { networkIdOrImpl: key } = accountHelpers.getWalletConnectMergedNetwork({ networkId })
      // The data comes from the other wallet in no certain form, so it stays unknown. Of a list,
      // the first entry counts as the chosen address.
      const named: unknown = Array.isArray(event.data) ? event.data[0] : event.data
      // If two addresses are stored and the second is named, the place is 1. One that isn't in the
      // stored list moves nothing: an event can choose among shared addresses, but not add one.
      const place = findAddress(splitAddresses(account.connectedAddresses?.[key]), named)
      if (place >= 0) await moveAccount({ accountId, selectedMap: { [key]: place }, backgroundApi })
    }
    // The chain of the event served to find the account where it is now; the data names the
    // network it goes to. If no chain id can be read from it, the account stays.
    const chainId = event.name === 'chainChanged' ? readChainId(event.data) : undefined
    if (chainId) {
      const createAtNetwork = accountHelpers.buildCustomEvmNetworkId({ chainId })
      await moveAccount({ accountId, createAtNetwork, backgroundApi })
    }
  }

  /** Brings the other wallet to the front, if this is a phone: elsewhere that wallet is on another device. */
  openNativeWalletAppByDeepLink({
    connectionInfo,
    delay = 1000,
  }: {
    connectionInfo: ExternalWalletConnectionInfo
    /**
     * In the connector, the request is sent just before this call, and the delay leaves it time to
     * go out while this app is still in front.
     */
    delay?: number
  }): void {
    const { universal, native } = connectionInfo.walletConnect?.peerMeta?.redirect ?? {}
    if (platform.device.facts.type !== 'phone') return
    // The caller doesn't wait for this, so a wallet that can't be opened has no effect on the
    // request it was opened for.
    void wait(delay).then(async () => {
      for (const link of [universal, native]) {
        // A link of this app's own would bring this app up again, not the other wallet, so it is
        // passed over and the next one is tried.
        if (!link || ownLinks.some((start) => link.startsWith(start))) continue
        if (!(await platform.links.canOpen(link))) continue
        await platform.links.open(link).catch(() => undefined)
        // Reached after a failed opening, too: once the platform says that a link can be opened,
        // the other one isn't tried.
        return
      }
    })
  }
}
