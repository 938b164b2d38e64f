import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { createTimeoutError } from '@bridge/bridgeErrors'
import { web3Errors } from '@bridge/web3Errors'
import { EVM_SAFE_RPC_METHODS } from '@shared/endpoints/EVM_SAFE_RPC_METHODS'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { PeerCheck } from '@shared/types/peerCheck'
import type { ISignClient, SignClientTypes } from '@walletconnect/types'
import { SiteTurns } from '../../providers/SiteTurns'
import { createAnswers } from './createAnswers'
import { approveSession } from './approveSession'
import { EWalletConnectNamespaceType, findFamily } from './chains'
import { createSignClient } from './client/createSignClient'
import { createSessionChanges } from './createSessionChanges'
import { readPeerOrigin } from './readPeerOrigin'
import { WalletConnectRequestProxyAlgo, WalletConnectRequestProxyEth } from './requestProxies'
import type { SessionRequest, WalletConnectRequestProxy } from './requestProxies'
import { sessionErrors, toSessionError } from './sessionErrors'
import type { SessionError } from './sessionErrors'

type Events = SignClientTypes.EventArguments

const movingMethods = new Set(['wallet_switchEthereumChain', 'wallet_addEthereumChain'])

/** A site asks them all the time, also of the network that the user has just left. */
const readMethods = new Set([...EVM_SAFE_RPC_METHODS, 'eth_accounts', 'eth_requestAccounts'])

/** Hears what sites ask by their sessions, and answers them. */
export class WalletConnectWalletSide {
  readonly backgroundApi: BackgroundApi
  web3Wallet?: ISignClient

  private answers?: Awaited<ReturnType<typeof createAnswers>>
  private changes?: Awaited<ReturnType<typeof createSessionChanges>>
  private readonly proxies: Record<EWalletConnectNamespaceType, WalletConnectRequestProxy> = {
    [EWalletConnectNamespaceType.evm]: new WalletConnectRequestProxyEth({ client: this }),
    [EWalletConnectNamespaceType.algo]: new WalletConnectRequestProxyAlgo({ client: this }),
  }
  /** A request may move its session to another network, so that they go one by one. */
  private readonly turns = new SiteTurns(1)
  /** What the user is being asked, by the id of the site's message. */
  private readonly asked = new Map<number, AbortController>()
  /** The topics of links whose site the user has refused. */
  readonly refusedLinks = new Set<string>()
  /** Sessions on their way between the user's yes and the stored connection. */
  private settling: Promise<unknown> = Promise.resolve()

  constructor({ backgroundApi }: { backgroundApi: BackgroundApi }) {
    this.backgroundApi = backgroundApi
  }

  /** Goes on with the sessions of earlier runs. */
  async start({ relayUrl }: { relayUrl?: string }): Promise<ISignClient> {
    const wallet = await createSignClient({ side: 'wallet', relayUrl })
    this.answers = await createAnswers({ wallet })
    this.changes = await createSessionChanges({ wallet, share: (origin) => this.shareConnection(origin) })
    this.web3Wallet = wallet
    this.registerEvents()
    for (const request of wallet.getPendingSessionRequests()) this.onSessionRequest(request)
    return wallet
  }

  private getWallet(): ISignClient {
    if (!this.web3Wallet) throw new KelvraLocalError('web3Wallet is not initialized')
    return this.web3Wallet
  }

  /**
   * `session_authenticate` stays unheard: then sites that want a login together with the session ask for both one after
   * the other.
   */
  registerEvents(): void {
    const { events } = this.getWallet()
    events.on('session_proposal', this.onSessionProposal)
    events.on('session_request', this.onSessionRequest)
    events.on('session_delete', this.onSessionDelete)
    events.on('session_expire', this.onSessionDelete)
    events.on('proposal_expire', this.onExpire)
    events.on('session_request_expire', this.onExpire)
  }

  unregisterEvents(): void {
    const { events } = this.getWallet()
    events.off('session_proposal', this.onSessionProposal)
    events.off('session_request', this.onSessionRequest)
    events.off('session_delete', this.onSessionDelete)
    events.off('session_expire', this.onSessionDelete)
    events.off('proposal_expire', this.onExpire)
    events.off('session_request_expire', this.onExpire)
  }

  getDAppOrigin({ sessionRequest }: { sessionRequest: Pick<SessionRequest, 'topic'> }): string {
    return readPeerOrigin(this.getWallet().session.get(sessionRequest.topic).peer.metadata)
  }

  checkPeer({ verifyContext }: Pick<SessionRequest, 'verifyContext'>): PeerCheck {
    const { validation, isScam } = verifyContext?.verified ?? {}
    if (isScam || validation === 'INVALID') return 'false'
    return validation === 'VALID' ? 'confirmed' : 'unknown'
  }

  /** What the relay delivers twice is asked once. */
  private async askOnce(id: number, ask: (signal: AbortSignal) => Promise<unknown>): Promise<void> {
    if (this.asked.has(id)) return
    const controller = new AbortController()
    this.asked.set(id, controller)
    await runAndLogFailure('A WalletConnect peer could not be answered', () => ask(controller.signal))
    this.asked.delete(id)
  }

  private readonly onExpire = ({ id }: Events['proposal_expire']): void => {
    this.asked.get(id)?.abort(createTimeoutError())
  }

  private readonly onSessionDelete = ({ topic }: Events['session_expire']): void => {
    void runAndLogFailure('An ended session could not be removed', () =>
      this.backgroundApi.serviceWalletConnect.handleSessionDelete(topic),
    )
  }

  /** Of the site that made a link. The app may have been closed since, or the answer got lost. False without one. */
  askAgain(pairingTopic: string): boolean {
    const proposal = this.getWallet()
      .proposal.getAll()
      .find((one) => one.pairingTopic === pairingTopic && one.expiryTimestamp * 1000 > Date.now())
    if (proposal) this.onSessionProposal({ id: proposal.id, params: proposal })
    return proposal !== undefined
  }

  private readonly onSessionProposal = (
    event: Pick<Events['session_proposal'], 'id' | 'params'> & Pick<SessionRequest, 'verifyContext'>,
  ): void => {
    const { id, params: proposal } = event
    const { pairingTopic } = proposal
    const wallet = this.getWallet()
    void this.askOnce(id, async (signal) => {
      // Under a new name each time, one site could keep all others from the user.
      if (this.turns.areTaken(pairingTopic)) return wallet.reject({ id, reason: sessionErrors.userRejected })
      const approve = () =>
        approveSession({
          backgroundApi: this.backgroundApi,
          wallet,
          proposal,
          peerCheck: this.checkPeer(event),
          signal,
          endLink: async () => {
            this.refusedLinks.add(pairingTopic)
            await wallet.core.pairing.disconnect({ topic: pairingTopic })
          },
          settle: (run) => {
            const settled = run()
            this.settling = Promise.allSettled([this.settling, settled])
            return settled
          },
        })
      return this.turns.run(pairingTopic, approve)
    })
  }

  private readonly onSessionRequest = (sessionRequest: SessionRequest): void => {
    const { id, topic } = sessionRequest
    if (this.answers?.has(id)) return
    void this.askOnce(id, async (signal) => {
      await this.settling
      await this.turns.run(topic, () => this.answer({ sessionRequest, signal }))
    })
  }

  private async answer(context: { sessionRequest: SessionRequest; signal: AbortSignal }): Promise<void> {
    const { id, topic } = context.sessionRequest
    let outcome: { result: unknown } | { error: SessionError }
    try {
      const found = await this.findResult(context)
      if (!found) return
      outcome = found
    } catch (error) {
      if (context.signal.aborted) return
      outcome = { error: toSessionError(error) }
    }
    await this.answers?.send({ topic, response: { id, jsonrpc: '2.0', ...outcome } })
  }

  /** Nothing where the site has its answer already. */
  private async findResult(context: { sessionRequest: SessionRequest; signal: AbortSignal }) {
    const { sessionRequest: request, signal } = context
    const { chainId, request: data } = request.params
    signal.throwIfAborted()
    const family = findFamily(chainId)
    if (!family) throw sessionErrors.unsupportedChains
    // A session also has what its site required without the wallet doing it.
    if (![...family.methods, ...EVM_SAFE_RPC_METHODS].includes(data.method)) {
      throw web3Errors.rpc.methodNotSupported()
    }
    const requestProxy = this.proxies[family.wcNamespace]
    const networkId = await this.switchNetwork({ request, requestProxy })
    if (!networkId) return undefined
    const result = await requestProxy.request({ ...context, networkId }, data)
    // Before the answer: the site goes on with a network that its session has to know.
    if (movingMethods.has(data.method)) {
      const origin = this.getDAppOrigin({ sessionRequest: request })
      await runAndLogFailure('A session could not get its new network', () => this.shareConnection(origin))
    }
    return { result: result ?? null }
  }

  /** Changes a site's session, and with it what the wallet holds. In turn with the connection's other changes. */
  async changeSession(origin: string, change: () => Promise<void>): Promise<void> {
    if (!this.changes) throw new KelvraLocalError('web3Wallet is not initialized')
    await this.changes.run(origin, change)
  }

  async shareConnection(origin: string): Promise<void> {
    const { serviceDApp, serviceWalletConnect, simpleDb } = this.backgroundApi
    const share = async () => {
      const connection = (await simpleDb.dappConnection.getRawData())?.data.walletConnect[origin]
      const { walletConnectTopic = '', connectionMap = {} } = connection ?? {}
      await serviceWalletConnect.updateNamespaceAndSession(walletConnectTopic, Object.values(connectionMap))
    }
    await serviceDApp.changeInTurn(origin, () => this.changeSession(origin, share))
    appEventBus.emit(EAppEventBusNames.DAppConnectUpdate, undefined)
  }

  /**
   * To the one that the request is for, which it gives. What only reads moves nothing. Nothing if the site has no
   * account, which it then has been told.
   */
  async switchNetwork({
    request,
    requestProxy: { providerName: scope },
  }: {
    request: SessionRequest
    requestProxy: Pick<WalletConnectRequestProxy, 'providerName'>
  }): Promise<string | undefined> {
    const { serviceDApp, serviceWalletConnect } = this.backgroundApi
    const { id, topic, params } = request
    const site = {
      origin: this.getDAppOrigin({ sessionRequest: request }),
      scope,
      isWalletConnectRequest: true,
    }
    // Another session may say that it is the same site.
    const isConnected = await serviceWalletConnect.checkIsConnected({ origin: site.origin, topic })
    const [connected] = (isConnected && (await serviceDApp.getConnectedAccounts(site))) || []
    const chain = await serviceWalletConnect.getWcChainInfo(params.chainId)
    const oldNetworkId = connected?.accountInfo.networkId
    if (!oldNetworkId || !chain) {
      const error = { ...sessionErrors.userRejected, message: 'No connected account' }
      await this.answers?.send({ topic, response: { id, jsonrpc: '2.0', error } })
      return undefined
    }
    const { networkId } = chain
    if (oldNetworkId !== networkId && !readMethods.has(params.request.method)) {
      await serviceDApp.switchConnectedNetwork({ ...site, oldNetworkId, newNetworkId: networkId })
    }
    return networkId
  }
}
