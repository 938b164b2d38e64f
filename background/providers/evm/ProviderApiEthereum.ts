/*
 * Answers the JSON-RPC requests of sites: accounts, signatures, networks and tokens have a method
 * each, while rpcCall passes listed reads on to a node. A signature or a payment goes through
 * findAccount, which ties it to an address that the site is connected to, before a background
 * service opens a modal for it. Both chain methods run inside changeChainOnce and end in switchTo.
 * Between requests the class keeps the answers of nodes and the set of chain changes still under
 * way. The notify methods work the other way round: they hand over a function that reads accounts
 * or chain for the origin of a page.
 */
import type { EthereumEvent } from '@bridge/ethereumEvents'
import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { web3Errors } from '@bridge/web3Errors'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { EVM_SAFE_RPC_METHODS } from '@shared/endpoints/EVM_SAFE_RPC_METHODS'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { autoFixPersonalSignMessage } from '@shared/helpers/autoFixPersonalSignMessage'
import { generateUUID } from '@shared/helpers/generateUUID'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EDAppConnectionModal } from '@shared/routes/modals/EDAppConnectionModal'
import { EModalRoutes } from '@shared/routes/modals/EModalRoutes'
import type { DappRequest } from '@shared/types/dappRequest'
import { dappMethod } from '../dappMethod'
import { logRequest } from '../logRequest'
import { ProviderApiBase } from '../ProviderApiBase'
import type { NotificationTarget } from '../ProviderApiBase'
import { toNodeError } from '../toNodeError'
import { readAddedNetwork, readChainId } from './addedNetwork'
import { checkHyperLiquidUser, ensureHyperLiquidOrigin, logHyperLiquidOrder } from './hyperliquid'
import { isAddress } from './isAddress'
import { ReadCache } from './ReadCache'
import { readSiteHash, readSiteTypedData, readUnversionedTypedData } from './readSiteMessage'
import type { SiteMessage } from './readSiteMessage'
import { readSiteTransaction } from './readSiteTransaction'

/** Their answers change with a block at most. */
const keptMethods = new Set([
  'eth_blockNumber',
  'eth_call',
  'eth_gasPrice',
  'eth_getBalance',
  'eth_getBlockByNumber',
  'eth_getCode',
  'eth_getStorageAt',
])

/**
 * Names match exactly, with upper and lower case. rpcCall forwards nothing that is absent here.
 */
const safeMethods = new Set(EVM_SAFE_RPC_METHODS)

/** What sites ask of an Ethereum wallet, by EIP-1193 and the methods around it. */
export class ProviderApiEthereum extends ProviderApiBase {
  readonly providerName = IInjectedProviderNames.ethereum

  /**
   * One for all sites, which is how they share answers. The key made in rpcCall therefore has to
   * hold everything that an answer depends on.
   */
  private readonly cache = new ReadCache()
  /** Method and site of those that change the chain. */
  private readonly chainChanges = new Set<string>()

  // Accounts

  @dappMethod()
  async eth_requestAccounts(request: DappRequest): Promise<string[]> {
    // Has to finish first: before the connection exists, the list of accounts would be empty. When
    // it rejects, the site gets that error and no list.
    await this.connectOnce(request)
    return this.eth_accounts(request)
  }

  @dappMethod()
  async eth_accounts(request: DappRequest): Promise<string[]> {
    const accounts = await this.backgroundApi.serviceDApp.dAppGetConnectedAccountsInfo(request)
    // Connected accounts may share an address. The set keeps the first of each in order, so [A, B,
    // A] becomes [A, B]. A site without a connection has no infos, and a set made of undefined is
    // empty: it gets [] and no error.
    return [...new Set(accounts?.map(({ account }) => account.address))]
  }

  /** The user may choose another account. */
  @dappMethod()
  async wallet_requestPermissions(request: DappRequest) {
    logRequest(request)
    await this.askToConnect(request)
    // Read after the user has answered, so that the permission names the account chosen just now
    // and not the former one.
    const [address] = await this.eth_accounts(request)
    // Both permissions carry the same id, date and invoker. An id of 0 is kept as "0", since only
    // null and undefined lead to a new UUID.
    const shared = {
      date: Date.now(),
      id: request.id?.toString() ?? generateUUID(),
      invoker: request.origin,
    }
    // The value of a caveat is a list even for a single item, as in ['0x7a69'] for chain 31337.
    const permission = (parentCapability: string, type: string, value: unknown) => ({
      ...shared,
      caveats: [{ type, value: [value] }],
      parentCapability,
    })
    return [
      permission('eth_accounts', 'restrictReturnedAccounts', address),
      permission('endowment:permitted-chains', 'restrictNetworkSwitching', await this.eth_chainId(request)),
    ]
  }

  @dappMethod()
  async wallet_revokePermissions(request: DappRequest, permissions: unknown): Promise<null> {
    logRequest(request)
    const { origin, isWalletConnectRequest } = request
    // Only eth_accounts can be revoked. The usual { eth_accounts: {} } passes because an empty
    // object is truthy, while {} is refused. The origin is needed to know whose connection ends.
    if (!origin || !isPlainObject(permissions) || !permissions.eth_accounts) {
      throw web3Errors.rpc.invalidRequest('Unsupported permission type')
    }
    // The origin alone doesn't tell which connection is meant: those by WalletConnect are stored
    // apart from those of injected providers.
    const storageType = isWalletConnectRequest ? 'walletConnect' : 'injectedProvider'
    await this.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType })
    return null
  }

  /** The first account, or that of an address that the site names. */
  private async findAccount(request: DappRequest, address?: unknown) {
    // Callers take the result apart without a check, so this has to reject, not give an empty
    // list, when the site has no account.
    const accounts = await this.getAccountsInfo(request)
    if (address == null) return accounts[0]
    // Sites send addresses with or without checksum capitals, so both sides are compared in lower
    // case. A value of another type becomes text, matches nothing and ends as unauthorized.
    const wanted = String(address).toLowerCase()
    const found = accounts.find(({ account }) => account.address.toLowerCase() === wanted)
    if (!found) throw web3Errors.provider.unauthorized('The site is not connected to this address')
    return found
  }

  // Signatures

  private async sign(
    request: DappRequest,
    { address, type, message }: SiteMessage & { address?: unknown },
    payload: unknown = request.data.params,
  ): Promise<string> {
    // The account id comes from the account found here and not from the site, so the one that
    // signs is the one whose address was checked. Without an address it is the site's first
    // account.
    const { accountInfo } = await this.findAccount(request, address)
    const { accountId, networkId = '' } = accountInfo
    const unsignedMessage = { type, message, payload }
    return this.backgroundApi.serviceDApp.openSignMessageModal({
      request,
      unsignedMessage,
      accountId,
      networkId,
    })
  }

  @dappMethod()
  async eth_sign(request: DappRequest, address: unknown, hash: unknown): Promise<string> {
    logRequest(request)
    // The hash is read before sign is called, so a malformed one is refused before any account is
    // looked up.
    return this.sign(request, { address, ...readSiteHash(hash) })
  }

  /** Some sites name the address first. */
  @dappMethod()
  async personal_sign(request: DappRequest, first: unknown, second: unknown): Promise<string> {
    logRequest(request)
    const accounts = await this.eth_accounts(request)
    const isAccount = (value: unknown) =>
      accounts.some((address) => address.toLowerCase() === String(value).toLowerCase())
    // A text may itself be an address, so looks alone don't decide. (own, 'Hello') is swapped
    // because the second can't be an address. With two addresses, only (own, foreign) is swapped;
    // (foreign, own) and (own, own) stay as they are. A missing second value never swaps.
    const isSwapped =
      second != null && isAddress(first) && (!isAddress(second) || (isAccount(first) && !isAccount(second)))
    const [text, other] = isSwapped ? [second, first] : [first, second]
    if (typeof text !== 'string') throw web3Errors.rpc.invalidParams('The message has to be text')
    const message = autoFixPersonalSignMessage({ message: text })
    // What isn't an address is dropped here, and the first account signs. An address that isn't
    // connected is kept, so that findAccount refuses it.
    const address = isAddress(other) ? other : undefined
    // The payload is built anew because the raw parameters may be in the other order and hold the
    // message as it was before autoFixPersonalSignMessage.
    return this.sign(request, { address, type: EMessageTypesEth.PERSONAL_SIGN, message }, [message, other])
  }

  @dappMethod()
  async personal_ecRecover(request: DappRequest, message: unknown, signature: unknown): Promise<string> {
    logRequest(request)
    // 65 bytes are 130 hex digits, and "0x" makes 132.
    if (typeof message !== 'string' || typeof signature !== 'string' || signature.length !== 132) {
      throw web3Errors.rpc.invalidParams('personal_ecRecover requires a message and a 65 bytes signature.')
    }
    // Loaded at the first call, so that a start doesn't pay for code that few requests need.
    const { recoverPersonalSigner } = await import('./recoverPersonalSigner')
    return recoverPersonalSigner({ message, signature })
  }

  @dappMethod()
  async eth_signTypedData(request: DappRequest, first: unknown, second: unknown): Promise<string> {
    logRequest(request)
    // Typed data is never an address itself, so one look at the first value settles the order.
    // When neither is an address, the first is taken as the data and the site's first account
    // signs.
    const [address, data] = isAddress(first)
      ? [first, second]
      : [isAddress(second) ? second : undefined, first]
    return this.sign(request, { address, ...readUnversionedTypedData(data) })
  }

  @dappMethod()
  async eth_signTypedData_v3(request: DappRequest, address: unknown, data: unknown): Promise<string> {
    logRequest(request)
    // The version has to be named here, since without it readSiteTypedData takes its default, on
    // which eth_signTypedData_v4 relies.
    return this.sign(request, { address, ...readSiteTypedData(data, EMessageTypesEth.TYPED_DATA_V3) })
  }

  @dappMethod()
  async eth_signTypedData_v4(request: DappRequest, address: unknown, data: unknown): Promise<string> {
    logRequest(request)
    return this.sign(request, { address, ...readSiteTypedData(data) })
  }

  /** Gives the transaction's id. */
  @dappMethod()
  async eth_sendTransaction(request: DappRequest, transaction: unknown): Promise<string> {
    logRequest(request)
    // The transaction is still unchecked and may be anything, even missing, hence the look at its
    // type before a field is read.
    const from = isPlainObject(transaction) ? transaction.from : undefined
    // An empty "from" counts as none. Passed on as '', it would match no account and the request
    // would be refused.
    const { account, accountInfo } = await this.findAccount(request, from || undefined)
    const { accountId, networkId = '' } = accountInfo
    const chainId = networkHelpers.getNetworkChainId({ networkId })
    // Sender and chain come from the connected account. They are given along so that a transaction
    // for another chain is refused: one with chainId '0x1' fails while the account is on 31337.
    const encodedTx = readSiteTransaction({ transaction, from: account.address, chainId })
    const { txid } = await this.backgroundApi.serviceDApp.openSignAndSendTransactionModal({
      request,
      encodedTx,
      accountId,
      networkId,
    })
    return txid
  }

  // Networks

  @dappMethod()
  async eth_chainId(request: DappRequest): Promise<string> {
    // net_version gives decimal text and this the same number in hex without leading zeros:
    // '31337' becomes '0x7a69'.
    return `0x${BigInt(await this.net_version(request)).toString(16)}`
  }

  @dappMethod()
  net_version(request: DappRequest): Promise<string> {
    // The fallback network lets a site learn a chain id before it is connected, where an error
    // would stop many sites at their start.
    return this.findChainId(request, FALLBACK_NETWORK_ID)
  }

  @dappMethod()
  wallet_switchEthereumChain(request: DappRequest, parameter: unknown): Promise<null> {
    return this.changeChainOnce(request, async () => {
      logRequest(request)
      // '0x1092' is read as 4242 and gives the network id evm--4242. Malformed ids throw here,
      // before anything is looked up.
      const networkId = accountHelpers.buildCustomEvmNetworkId({ chainId: String(readChainId(parameter)) })
      // The result isn't used. The call is there to reject a site without an account before it
      // learns which chains the wallet has.
      await this.getAccountsInfo(request)
      if (!(await this.backgroundApi.serviceNetwork.containsNetwork({ networkId }))) {
        // Libraries know code 4902 and answer it with wallet_addEthereumChain, so another code
        // would end their attempt here.
        throw web3Errors.provider.custom({ code: 4902, message: 'The wallet does not have this chain yet' })
      }
      await this.switchTo(request, networkId)
    })
  }

  /** A chain that the wallet has keeps its node, whatever the site would have it use. */
  @dappMethod()
  wallet_addEthereumChain(request: DappRequest, parameter: unknown): Promise<null> {
    return this.changeChainOnce(request, async () => {
      logRequest(request)
      const networkId = accountHelpers.buildCustomEvmNetworkId({ chainId: String(readChainId(parameter)) })
      const { serviceDApp, serviceNetwork } = this.backgroundApi
      await this.getAccountsInfo(request)
      if (!(await serviceNetwork.containsNetwork({ networkId }))) {
        // The parameters are read before the modal opens, so bad ones fail without troubling the
        // user. When the user closes it, this rejects and the switch below doesn't happen.
        await serviceDApp.openModal({
          request,
          screens: [EModalRoutes.DAppConnectionModal, EDAppConnectionModal.AddCustomNetworkModal],
          params: readAddedNetwork(parameter),
        })
      }
      await this.switchTo(request, networkId)
    })
  }

  private async changeChainOnce({ origin, data }: DappRequest, change: () => Promise<void>): Promise<null> {
    // The method is part of the key: a site may have one switch and one addition under way
    // together, and sites don't block each other.
    const key = `${data.method} ${origin}`
    if (this.chainChanges.has(key)) {
      throw web3Errors.rpc.resourceUnavailable(
        `Request of type '${data.method}' already pending for origin ${origin}. Please wait.`,
      )
    }
    // No await stands between the check and this line, so two requests that arrive together can't
    // both pass.
    this.chainChanges.add(key)
    try {
      await change()
    } finally {
      // Also after a failure. Otherwise one refusal by the user would have the site's later
      // requests of this kind rejected as pending.
      this.chainChanges.delete(key)
    }
    return null
  }

  private async switchTo(request: DappRequest, newNetworkId: string): Promise<void> {
    const { origin, scope, isWalletConnectRequest, checkIsSeen } = request
    const { serviceDApp } = this.backgroundApi
    // Read anew, because a modal may have been open since the caller's check and the account or
    // its network may have changed meanwhile.
    const [{ accountInfo }] = await this.getAccountsInfo(request)
    const oldNetworkId = accountInfo.networkId
    await serviceDApp.switchConnectedNetwork({
      origin,
      scope,
      isWalletConnectRequest,
      newNetworkId,
      oldNetworkId,
      checkIsSeen,
    })
    // Not awaited, so the site gets the answer to its request without waiting for the notice half
    // a second later.
    void setTimeoutPromised(() => serviceDApp.notifyDAppChainChanged(origin), 500)
  }

  // Tokens

  /** False when the user refuses. */
  @dappMethod()
  async wallet_watchAsset(request: DappRequest, asset: unknown): Promise<boolean> {
    const options = readFields(readFields(asset).options)
    const { address } = options
    if (typeof address !== 'string' || !address)
      throw web3Errors.rpc.invalidParams('contractAddress is required')
    const { accountInfo } = await this.findAccount(request)
    const { accountId, networkId = '', walletId = '', indexedAccountId, deriveType = 'default' } = accountInfo
    // Starts only here so that a missing address or connection still reaches the site as an error.
    // Whatever the modal rejects with becomes false.
    try {
      await this.backgroundApi.serviceDApp.openAddCustomTokenModal({
        request,
        token: { address },
        walletId,
        isOthersWallet: accountHelpers.isOthersWallet({ walletId }),
        indexedAccountId,
        accountId,
        networkId,
        deriveType,
      })
      return true
    } catch {
      return false
    }
  }

  // The app's own page of an exchange

  @dappMethod()
  hl_checkUserStatus(request: DappRequest, user: unknown): Promise<unknown> {
    // Comes before anything is done with the site's parameter: other origins get an error and no
    // look at the user's status.
    ensureHyperLiquidOrigin(request)
    return checkHyperLiquidUser({ backgroundApi: this.backgroundApi, request, user })
  }

  @dappMethod()
  hl_logApiEvent(request: DappRequest, event: unknown): void {
    ensureHyperLiquidOrigin(request)
    logHyperLiquidOrder(event)
  }

  // Reads

  /** Two sites that ask the same share the answer. */
  override async rpcCall(request: DappRequest): Promise<unknown> {
    const { origin, data } = request
    // Comes before the check of the method, so a site without a connection is told that it is
    // unauthorized, whatever it asks for.
    const { account, accountInfo } = await this.findAccount(request)
    const { method, params } = data
    if (!safeMethods.has(method)) {
      defaultLogger.discovery.dapp.dappRequestNotSupport({ request })
      // By these words, ethers goes on without the method.
      throw web3Errors.rpc.methodNotSupported(`The method ${method} does not exist or is not available`)
    }
    // A network named by the request goes before that of the account.
    const networkId = request.networkId ?? accountInfo.networkId
    if (!account.address || !networkId) throw web3Errors.rpc.invalidParams('unauthorized')
    // Serialized as one list, the parts of the key can't run into each other. Methods outside
    // keptMethods still share an answer while it is on its way, but it is forgotten once it has
    // come.
    return this.cache.ask({
      origin,
      key: JSON.stringify([account.address, networkId, method, params]),
      isKept: keptMethods.has(method),
      read: async () => {
        const { serviceDApp } = this.backgroundApi
        try {
          const [answer] = await serviceDApp.proxyRPCCall({ networkId, request: { method, params }, origin })
          return answer
        } catch (error) {
          // Converted inside the read, so that all who share the request get the same error, with
          // the node's code and revert data.
          throw toNodeError(error)
        }
      },
    })
  }

  // What pages are told

  notifyDappAccountsChanged({ send, targetOrigin }: NotificationTarget): void {
    // A function is sent instead of a finished event, because the accounts depend on the origin of
    // the page that gets it. After a disconnection the list is empty.
    send(async ({ origin }): Promise<EthereumEvent> => {
      const accounts = await this.eth_accounts(this.ofPage(origin, 'eth_accounts'))
      return { method: 'wallet_events_accountChanged', params: { accounts } }
    }, targetOrigin)
  }

  notifyDappChainChanged({ send, targetOrigin }: NotificationTarget): void {
    send(async ({ origin }): Promise<EthereumEvent> => {
      const request = this.ofPage(origin, 'eth_chainId')
      // Pages get both forms of one id, such as '0x7a69' and '31337'. The second read starts when
      // the first is done.
      const [chainId, networkVersion] = [await this.eth_chainId(request), await this.net_version(request)]
      return { method: 'metamask_chainChanged', params: { chainId, networkVersion } }
    }, targetOrigin)
  }
}
