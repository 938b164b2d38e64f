/*
 * Connects accounts whose keys lie in another wallet, and passes their payments and messages on to
 * it. Connectors are kept in a map, one for each connection: connecting stores one, and later
 * calls fetch it or have it made. Before a request goes out, prepare checks address and network
 * against what the other wallet shares. Changes in a wallet of this page travel the other way,
 * from the connector's callbacks through follow to the stored account. A payment with an unknown
 * outcome is reported differently from a refused one.
 */
import type { SignMessageParams, SignTransactionParams } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_EXTERNAL } from '@shared/constants/walletTypes'
import { KelvraLocalError } from '@shared/errors'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { SignedTx } from '@shared/types/signedTx'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { refillAccountInfo } from '../../dbs/local/accounts/refillAccountInfo'
import type { ExternalConnectResult } from '../account/imported/buildExternalAccounts'
import type { ExternalConnector } from './ExternalConnector'
import { isSameAddress } from './keepChosenAddress'
import { listPageWallets } from './listPageWallets'
import type { ListedWallet } from './listPageWallets'
import {
  AddressNotShared,
  isRefusedByPeer,
  normalizePeerError,
  PaymentInDoubt,
  PeerDisconnected,
  UnreadableAnswer,
} from './peerErrors'
import { isSignature, parseSendTransactionParams, parseSignMessageParams, readTxid } from './peerRequests'
import { moveAccount, tellDisconnected, updateAccount } from './updateAccount'

type Connection = { connectionInfo: ExternalWalletConnectionInfo }
type AccountRequest<Params> = { account: NetworkAccount; networkId: string; params: Params }

/** All accounts of a session share its way to the other wallet. */
const buildConnectorCacheKey = ({ connectionInfo }: Connection): string =>
  connectionInfo.walletConnect?.topic || accountHelpers.buildExternalAccountId({ connectionInfo })

/** Accounts whose keys are in a wallet elsewhere, which signs and pays by itself. */
export class ServiceDappSide extends ServiceBase {
  /**
   * Holds promises rather than finished connectors, so that calls arriving together share one that
   * is still being made.
   */
  private readonly connectors = new Map<string, Promise<ExternalConnector>>()

  /** By chain. Without other programs beside the app, none is listed: they are reached over WalletConnect. */
  @backgroundMethod()
  async listAllWallets({ impls }: { impls: string[] }): Promise<{ wallets: Record<string, ListedWallet[]> }> {
    const hasPageWallets = platformEnv.isWebDappMode && impls.includes(IMPL_EVM)
    return { wallets: hasPageWallets ? { [IMPL_EVM]: await listPageWallets() } : {} }
  }

  /** The caller adds the accounts. */
  @backgroundMethod()
  async connectExternalWallet({ connectionInfo }: Connection): Promise<ExternalConnectResult> {
    // Without a session, the key is the external account id, so connecting the same wallet again
    // would meet its old connector there. That one is ended first. WalletConnect sessions have
    // their own topics and can stand side by side.
    if (!connectionInfo.walletConnect) await this.disconnect({ connectionInfo })
    const connector = await this.createConnector({ connectionInfo })
    try {
      const result = await connector.connect()
      // Stored only after connect has succeeded, so a refused attempt leaves no entry. The key is
      // built from the result's connection info, not from the argument's.
      this.connectors.set(buildConnectorCacheKey(result), Promise.resolve(connector))
      return result
    } catch (error) {
      throw normalizePeerError(error, { connectionInfo })
    }
  }

  /** A session ends with the last account that uses it. */
  async disconnectExternalWallet({ account }: { account: DBAccount }): Promise<void> {
    const { connectionInfo } = refillAccountInfo({ account })
    if (!connectionInfo) return
    const topic = connectionInfo.walletConnect?.topic
    // Any account still stored under the topic keeps the session alive, so this one has to be out
    // of the database before the call. If two accounts share a session and one is removed, one is
    // found and nothing ends. Without a topic the list is empty, and the connection ends at once.
    const { accounts } = topic
      ? await this.backgroundApi.serviceAccount.getWalletConnectDBAccounts({ topic })
      : { accounts: [] }
    // Nobody waits for it: it takes a minute where the other wallet can't be reached.
    if (accounts.length === 0) void this.disconnect({ connectionInfo })
  }

  private async disconnect({ connectionInfo }: Connection): Promise<void> {
    await runAndLogFailure('A wallet elsewhere could not be told the end of its connection', async () => {
      // If none is kept, one is made just to end the connection through it.
      const connector = await this.getConnector({ connectionInfo })
      // Taken out before the slow part: a call that comes meanwhile gets a new connector, not the
      // one that is ending. It also stays out if disconnecting fails.
      this.connectors.delete(buildConnectorCacheKey({ connectionInfo }))
      await connector.disconnect()
    })
  }

  /** Makes sure that what the other wallet tells by itself arrives. */
  @backgroundMethod()
  async activateConnector({ connectionInfo }: Connection): Promise<void> {
    await this.getConnector({ connectionInfo })
  }

  /** The account shows what the other wallet shares, or says that it doesn't. */
  @backgroundMethod()
  async syncAccountFromPeerWallet({ accountId }: { accountId: string }): Promise<void> {
    const { backgroundApi } = this
    const account = await backgroundApi.serviceAccount.getDBAccount({ accountId })
    const { connectionInfo } = account
    if (!connectionInfo) return
    const shared = await (await this.getConnector({ connectionInfo })).readShared()
    // Networks may be listed with an empty address, so the values count and not the keys. With no
    // address left, this throws before the stored account is touched.
    if (!Object.values(shared.addresses).some(Boolean)) throw new PeerDisconnected({ connectionInfo })
    await updateAccount({ ...shared, backgroundApi, account })
  }

  async sendTransaction({
    params,
    ...query
  }: AccountRequest<Pick<SignTransactionParams, 'unsignedTx' | 'signOnly'>>): Promise<SignedTx> {
    // `from` is split off so that prepare can compare it with the account's present address.
    const { from, ...request } = parseSendTransactionParams(params)
    const { networkId } = query
    const { connector, connectionInfo } = await this.prepare({ ...query, from })
    let txid: string | undefined
    try {
      txid = readTxid(await connector.request({ ...request, networkId }))
    } catch (cause) {
      // Only a clear refusal shows that nothing was paid. Any other failure, such as a connection
      // lost while waiting, may come after the other wallet has sent the transaction.
      // SiteRequests.pay relies on this error: it marks the request as paid and doesn't tell the
      // site that the user refused.
      if (!isRefusedByPeer(cause)) throw new PaymentInDoubt({ connectionInfo, cause })
      throw normalizePeerError(cause, { connectionInfo })
    }
    // The other wallet answered without refusing, but no transaction id can be read from it, so
    // the payment may still be out.
    if (!txid) throw new PaymentInDoubt({ connectionInfo })
    // The other wallet sends the transaction by itself and only its id is read from the answer, so
    // there are no raw bytes to give.
    return { txid, rawTx: '', encodedTx: params.unsignedTx.encodedTx }
  }

  async signMessage({
    params: { messages },
    ...query
  }: AccountRequest<Pick<SignMessageParams, 'messages'>>): Promise<string[]> {
    const { account, networkId } = query
    // Comes before prepare, so messages that can't be parsed fail before the other wallet is
    // contacted.
    const request = parseSignMessageParams({ messages, address: account.address })
    const { connector, connectionInfo } = await this.prepare(query)
    try {
      const signature = await connector.request({ ...request, networkId })
      // Thrown inside the try, so it goes through normalizePeerError like a failure of the other
      // wallet.
      if (!isSignature(signature)) throw new UnreadableAnswer()
      return [signature]
    } catch (error) {
      throw normalizePeerError(error, { connectionInfo })
    }
  }

  /** Nothing is asked for an address or on a network that the other wallet doesn't use. */
  private async prepare({
    account,
    networkId,
    from = account.address,
  }: {
    account: NetworkAccount
    networkId: string
    /** Of a transaction: the account may have moved since it was made. */
    from?: unknown
  }) {
    const { connectionInfo } = account
    if (!connectionInfo) throw new KelvraLocalError('sendTransaction ERROR: connectionInfo not found')
    const connector = await this.getConnector({ connectionInfo })
    const { address } = account
    const addresses = await connector.getAddresses({ networkId })
    const isShared = addresses.some((shared) => isSameAddress(shared, address))
    // Both have to hold: the other wallet shares the account's address on this network, and the
    // request is made from that address. If a transaction was built from A and the account has
    // since moved to B, B may be shared, but A isn't B and nothing is sent. signMessage gives no
    // `from`, so there the address is compared with itself.
    if (!isShared || !isSameAddress(String(from), address)) throw new AddressNotShared({ networkId, address })
    // Comes after the checks, so a request that fails them doesn't switch the other wallet's
    // network. It is awaited because the request that follows may not name its network.
    await connector.enterNetwork?.({ networkId })
    return { connector, connectionInfo }
  }

  private getConnector({ connectionInfo }: Connection): Promise<ExternalConnector> {
    const key = buildConnectorCacheKey({ connectionInfo })
    const known = this.connectors.get(key)
    if (known) return known
    const connector = this.createConnector({ connectionInfo })
    // Stored with no await since the lookup, so a second call can't slip in between and make
    // another connector.
    this.connectors.set(key, connector)
    // A failed promise left in the map would fail every later call for this connection. This only
    // clears the entry: the caller still gets the rejection from the promise returned below.
    connector.catch(() => this.connectors.delete(key))
    return connector
  }

  private async createConnector({ connectionInfo }: Connection): Promise<ExternalConnector> {
    const { backgroundApi } = this
    if (connectionInfo.walletConnect) {
      // Each kind of connector is loaded only when a connection needs it.
      const { createWalletConnectConnector } = await import('./createWalletConnectConnector')
      return createWalletConnectConnector({ backgroundApi, connectionInfo })
    }
    const { createEvmConnector } = await import('./createEvmConnector')
    const accountId = accountHelpers.buildExternalAccountId({ connectionInfo })
    return createEvmConnector({
      backgroundApi,
      connectionInfo,
      onChange: (change) => void this.follow({ ...change, accountId }),
      // An empty list tells follow that the wallet has gone. Left undefined, it would mean that
      // the accounts haven't changed.
      onDisconnect: () => void this.follow({ accounts: [], accountId }),
    })
  }

  /** A wallet in this page tells what its user has changed there. */
  private follow({
    accountId,
    accounts,
    chainId,
  }: {
    accountId: string
    accounts?: readonly string[]
    chainId?: number
  }): Promise<void> {
    const { backgroundApi } = this
    return runAndLogFailure('A change in a wallet elsewhere could not be followed', async () => {
      const { accounts: known } = await backgroundApi.serviceAccount.getSingletonAccountsOfWallet({
        walletId: WALLET_TYPE_EXTERNAL,
      })
      const account = known.find(({ id }) => id === accountId)
      // The wallet may report a change while its account isn't stored, for instance before the
      // caller of connectExternalWallet has added it. Such a change is dropped.
      if (!account?.connectionInfo) return
      if (accounts?.length === 0) tellDisconnected({ backgroundApi, connectionInfo: account.connectionInfo })
      else if (accounts) await this.syncAccountFromPeerWallet({ accountId })
      else if (chainId) {
        // The chain id comes as a number and is passed on as text: 10 becomes "10".
        const createAtNetwork = accountHelpers.buildCustomEvmNetworkId({ chainId: `${chainId}` })
        await moveAccount({ backgroundApi, accountId, createAtNetwork })
      }
    })
  }
}
