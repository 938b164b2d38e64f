/*
 * Connects the app to a wallet elsewhere over a WalletConnect session, in the form of an
 * ExternalConnector. Connecting opens a new session with the consent of the other wallet's user
 * and replaces the connection that the connector holds. Reading and asking look that session up
 * again with each call, so one that has ended or expired is noticed before anything is sent. A
 * request goes out only if the session covers its network and its method, and then the other
 * wallet's app is called up.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraError, KelvraWalletConnectModalCloseError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { ISignClient, SessionTypes } from '@walletconnect/types'
import { buildChainTable, EWalletConnectNamespaceType } from '../walletConnect/chains'
import { sessionErrors } from '../walletConnect/sessionErrors'
import type { ExternalConnector } from './ExternalConnector'
import { getPeerName, NetworkNotShared, PeerDisconnected, PeerRefused } from './peerErrors'
import { peerMethods } from './peerRequests'

const { evm } = EWalletConnectNamespaceType

/** Shows a link that the other wallet scans, and waits for its user, or until this one closes the link. */
async function askForSession({
  client,
  chains,
}: {
  client: ISignClient
  chains: string[]
}): Promise<SessionTypes.Struct> {
  // The two events that updateAccountByEvents of the dapp side acts on.
  const events = ['accountsChanged', 'chainChanged']
  // The chains are optional, so a wallet that has only some of them can still agree. What it
  // really shares is read from the session afterwards.
  const { uri = '', approval } = await client.connect({
    optionalNamespaces: { [evm]: { chains, methods: peerMethods, events } },
  })
  // Kept as a promise because it is used twice: in the race below, and after a lost race to end a
  // session that is approved late.
  const approved = approval()
  let close: () => void = () => undefined
  const closed = new Promise<never>((_, reject) => {
    close = () => reject(new KelvraWalletConnectModalCloseError())
  })
  // Listens before the window is asked for, so that a close right after its opening counts.
  appEventBus.on(EAppEventBusNames.WalletConnectCloseModal, close)
  appEventBus.emit(EAppEventBusNames.WalletConnectOpenModal, { uri })
  try {
    return await Promise.race([approved, closed])
  } catch (error) {
    // The other wallet may still say yes, to nobody.
    approved
      .then(({ topic }) => client.disconnect({ topic, reason: sessionErrors.userDisconnected }))
      .catch(() => undefined)
    // Thrown without waiting for a late approval. If the approval itself failed, the chain above
    // swallows its copy of the error, and the caller gets it from here.
    throw error
  } finally {
    // Taken off before the event below is sent, so that it doesn't come back here. That event
    // closes the window after a success as well.
    appEventBus.off(EAppEventBusNames.WalletConnectCloseModal, close)
    appEventBus.emit(EAppEventBusNames.WalletConnectCloseModal)
  }
}

/** To a wallet on this or another device, over a session. */
export async function createWalletConnectConnector({
  backgroundApi,
  connectionInfo: givenInfo,
}: {
  backgroundApi: BackgroundApi
  connectionInfo: ExternalWalletConnectionInfo
}): Promise<ExternalConnector> {
  const { serviceNetwork, serviceWalletConnect } = backgroundApi
  const { dappSide } = serviceWalletConnect
  const client = await dappSide.getSharedClient()
  // Replaced by connect; the functions below and the getter read it anew, so they follow the
  // latest session.
  let connectionInfo = givenInfo

  const getSession = (): SessionTypes.Struct => {
    const session = client.session.getAll().find(({ topic }) => topic === connectionInfo.walletConnect?.topic)
    // The expiry is in seconds and the clock in milliseconds: an expiry of 1000 is over once the
    // clock shows 1000000. The client may still hold such a session, so finding it isn't enough.
    if (!session || session.expiry * 1000 <= Date.now()) throw new PeerDisconnected({ connectionInfo })
    return session
  }
  const describe = async ({ namespaces }: Pick<SessionTypes.Struct, 'namespaces'>) => {
    const { addressMap, networkIds: known } = await serviceWalletConnect.parseWalletSessionNamespace({
      namespaces,
    })
    // Only EVM chains were asked for, but the namespaces are what the other wallet answered, so
    // others are left out here.
    const networkIds = known.filter((networkId) => networkHelpers.isEvmNetwork({ networkId }))
    return { addresses: addressMap, networkIds, impl: IMPL_EVM, name: getPeerName(connectionInfo) }
  }
  const connect = async () => {
    const chains = (await buildChainTable(backgroundApi)).filter(({ wcNamespace }) => wcNamespace === evm)
    const session = await askForSession({ client, chains: chains.map(({ wcChain }) => wcChain) })
    const { topic, peer } = session
    const { name, url, description, icons, redirect } = peer.metadata
    // Without a redirect, the key is left out altogether. With one, openNativeWalletAppByDeepLink
    // later takes its links from here.
    const peerMeta = { name, url, description, icons, ...(redirect && { redirect }) }
    // Set before describe is called, which takes the account's name from it.
    connectionInfo = { walletConnect: { impl: IMPL_EVM, topic, peerMeta } }
    const accountInfo = await describe(session)
    // The first EVM network shared is where the account starts. If there is none, no account will
    // come of the session, so it is ended before the error is thrown.
    const [createAtNetwork] = accountInfo.networkIds
    if (createAtNetwork) return { connectionInfo, accountInfo: { ...accountInfo, createAtNetwork } }
    await client.disconnect({ topic, reason: sessionErrors.unsupportedChains })
    throw new KelvraError({ key: ETranslations.feedback_external_wallet_does_not_approve_network })
  }
  /** What the other wallet lets the app do on a network. */
  const getNamespace = async ({ networkId }: { networkId: string }) => {
    // Throws by itself if the session is gone, so a lost connection is told as such and not as a
    // network that isn't shared.
    const { namespaces } = getSession()
    const wcChain = await serviceWalletConnect.getWcChainByNetworkId({ networkId })
    const accounts = Object.values(namespaces).flatMap((own) => own.accounts)
    // Accounts are written with their chain in front. Asked for eip155:1, the entries eip155:1:A
    // and eip155:137:B give only A, as flatMap drops the empty list of the other.
    const addresses = accounts.flatMap((account) => {
      const parsed = serviceWalletConnect.parseWalletConnectFullAddress({ wcAddress: account })
      return parsed.wcChain === wcChain ? parsed.address : []
    })
    if (!wcChain || addresses.length === 0) {
      throw new NetworkNotShared(await serviceNetwork.getNetwork({ networkId }))
    }
    // A namespace may be listed under a single chain, and its methods then go before those of the
    // general one. If neither is there, the methods are empty and request refuses whatever is
    // asked.
    const { methods = [] } = namespaces[wcChain] ?? namespaces[evm] ?? {}
    return { wcChain, addresses, methods }
  }

  return {
    get connectionInfo() {
      return connectionInfo
    },
    connect,
    readShared: () => describe(getSession()),
    getAddresses: async (network) => (await getNamespace(network)).addresses,
    request: async ({ method, params, networkId }) => {
      const { topic } = getSession()
      const { wcChain: chainId, methods } = await getNamespace({ networkId })
      // Nothing has been sent at this point, so this is a certain no, unlike a request that stays
      // without an answer.
      if (!methods.includes(method)) throw new PeerRefused({ connectionInfo })
      // Asked before sending, so that being offline ends in a network error and not in a request
      // whose outcome is unknown.
      await client.core.relayer.confirmOnlineStateOrThrow().catch(() => {
        throw new KelvraError({ key: ETranslations.global_network_error_help_text })
      })
      // Kept as a promise, since the answer waits for the user there. To await it here would leave
      // the other wallet in the background on a phone just when its user is needed.
      const answer = client.request({ topic, chainId, request: { method, params } })
      dappSide.openNativeWalletAppByDeepLink({ connectionInfo })
      return answer
    },
    disconnect: async () => {
      const { topic = '' } = connectionInfo.walletConnect ?? {}
      // If the client no longer holds the session, there is nothing to end, so a second call
      // returns here.
      if (!client.session.keys.includes(topic)) return
      await client.disconnect({ topic, reason: sessionErrors.userDisconnected })
    },
  }
}
